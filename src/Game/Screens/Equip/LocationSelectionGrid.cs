namespace PexloGames;

/// <summary>The areas to go to. One of them is always chosen.</summary>
public sealed class LocationSelectionGrid : Component
{
    public Template locationCard = null!;

    /// <summary>The player's home comes first.</summary>
    readonly List<LocationCard> locationCards = [];

    public LocationCard SelectedCard { get => field.Alive() ?? locationCards[0]; private set; }

    public void SetCardAsSelected(LocationCard chosen)
    {
        SelectedCard = chosen;
        foreach (var card in locationCards) card.SetSelected(card == chosen);
    }

    /// <summary>A match has its own places to arrive at.</summary>
    public void Offer(bool isForStory)
    {
        foreach (var card in locationCards)
        {
            card.SetOpen(card.Area.IsOpen(isPVP: !isForStory));
            card.lastCheckpointLabel.Object.Parent!.ActiveSelf = isForStory;
        }
    }

    /// <summary>From home the story leads as far out as it can, and from everywhere else back home.</summary>
    public LocationCard Suggest(bool isForStory) =>
        isForStory && Scenes.Active.Path == locationCards[0].Area.scene.ScenePath ? locationCards.FindLast(static card => card.IsOpen)! : locationCards[0];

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
