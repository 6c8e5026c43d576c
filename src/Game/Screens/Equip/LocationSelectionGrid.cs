namespace PexloGames;

/// <summary>The cards of all areas. One of them is always selected.</summary>
public sealed class LocationSelectionGrid : Component
{
    public Template locationCard = null!;

    /// <summary>The first card is the player's base.</summary>
    readonly List<LocationCard> locationCards = [];

    public LocationCard SelectedCard { get => field.Alive() ?? locationCards[0]; private set; }

    public void SetCardAsSelected(LocationCard chosen)
    {
        SelectedCard = chosen;
        foreach (var card in locationCards) card.SetSelected(card == chosen);
    }

    /// <summary>
    /// Locks areas that are not open in this mode. Only the story can continue from the last place, because a match has its own spawn
    /// points.
    /// </summary>
    public void Offer(bool isForStory)
    {
        foreach (var card in locationCards)
        {
            card.SetOpen(card.Area.IsOpen(isPVP: !isForStory));
            card.lastCheckpointLabel.Object.Parent!.ActiveSelf = isForStory;
        }
    }

    /// <summary>
    /// The area to select first: the one to which his task leads. Otherwise it is the last one that the story has opened if he is in the base, and from
    /// everywhere else the base.
    /// </summary>
    public LocationCard Suggest(bool isForStory)
    {
        var goal = isForStory ? OversightModel.Instance.StoryQuestController.QuestsModel?.PresentQuest?.PlaceElsewhere : null;
        return locationCards.Find(card => card.IsOpen && card.Area.scene.ScenePath == goal?.scenePath)
            ?? (isForStory && Scenes.Active.Path == locationCards[0].Area.scene.ScenePath ? locationCards.FindLast(static card => card.IsOpen)! : locationCards[0]);
    }

    protected override void OnCreated()
    {
        foreach (var area in AreaProgressionData.Instance.areaList)
        {
            var card = Interface.AddChild(Object, locationCard).Get<LocationCard>()!;
            card.Show(area);
            locationCards.Add(card);
        }
        Object.Get<Grid>()!.Reposition();
    }
}
