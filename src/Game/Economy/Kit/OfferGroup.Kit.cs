/*
 * Deletes what is saved of a group and its offers, and stops its countdown.
 */
namespace PexloGames;

public partial class OfferGroup
{
    public void ResetOfferGroup()
    {
        Preferences.Protected.Delete(StateKey);
        Preferences.Protected.Delete(EndKey);
        StopCountdown();
        foreach (var offer in offers) offer.ResetOffer();
        foreach (var offer in offersToDisplay) Unhear(offer.OnPurchaseSuccessful, RemoveOffer);
        offersToDisplay.Clear();
        // The next Initialize fills the list and subscribes again.
        initialized = false;
    }
}
