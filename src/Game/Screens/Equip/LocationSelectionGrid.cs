namespace PexloGames;

/// <summary>The areas to go to. One of them is always chosen.</summary>
public sealed class LocationSelectionGrid : Component
{
    public LocationCard baseCard = null!, jungleCard = null!, snowCard = null!;

    public LocationCard SelectedCard { get => field.Alive() ?? baseCard; private set; }

    public void SetCardAsSelected(LocationCard chosen)
    {
        SelectedCard = chosen;
        foreach (var card in (ReadOnlySpan<LocationCard>)[baseCard, jungleCard, snowCard]) card.SetSelected(card == chosen);
    }

    /// <summary>A match has its own places to arrive at.</summary>
    public void OfferLastPlaces(bool areOffered)
    {
        foreach (var card in (ReadOnlySpan<LocationCard>)[baseCard, jungleCard, snowCard]) card.lastCheckpointLabel.Object.Parent!.ActiveSelf = areOffered;
    }

    /// <summary>From home the story leads as far out as it can, and from everywhere else back home.</summary>
    public LocationCard Suggest(bool isForStory, bool isSnowOpen)
    {
        if (!isForStory || Scenes.Active.Path != SceneNames.BASE_SCENE) return baseCard;
        return isSnowOpen ? snowCard : jungleCard;
    }
}
