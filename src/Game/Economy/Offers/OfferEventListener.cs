namespace PexloGames;

/// <summary>Starts the offer groups a moment after the scene has started.</summary>
public sealed class OfferEventListener : Component
{
    const float secondsToFirstOffer = 1;

    public OfferController offerController = null!;

    protected override void OnStarted() => After(Wait.Seconds(secondsToFirstOffer), offerController.StartOfferGroups);
}
