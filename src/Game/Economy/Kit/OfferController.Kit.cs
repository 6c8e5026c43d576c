/*
 * Opens a running group by its place among those of its kind, or resets all groups.
 */
namespace PexloGames;

public partial class OfferController
{
    public void ShowOfferGroup(int index, bool specialOffer)
    {
        // If normal, special and normal groups run, index 1 with false picks the third.
        if (currentShowingOffers.Where(group => group.IsSpecialEventOffer == specialOffer).ElementAtOrDefault(index) is { } shown) shown.ShowOfferGroup();
        else Debug.LogError("Offer index out of range! Check the number of offers before you try to dispaly one...");
    }

    public void ResetOfferGroups()
    {
        foreach (var group in offerGroups) group.ResetOfferGroup();
    }
}
