namespace PexloGames;

/// <summary>Starts the groups of offers when the player has had a moment to look around.</summary>
public sealed class OfferEventListener : Component
{
    const float looksAround = 1;

    public OfferController offerController = null!;

    protected override void OnStarted() => After(Wait.Seconds(looksAround), offerController.StartOfferGroups);
}
