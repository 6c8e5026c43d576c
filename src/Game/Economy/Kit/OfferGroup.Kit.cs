namespace PexloGames;

public partial class OfferGroup
{
    public void ResetOfferGroup()
    {
        Preferences.Protected.Delete(StateKey);
        Preferences.Protected.Delete(EndKey);
        StopCountdown();
        foreach (var offer in offers) offer.ResetOffer();
        ForgetOffers();
        initialized = false;
    }
}
