namespace PexloGames;

/// <summary>Runs a limited number of offer groups at a time. When one ends, the next one starts.</summary>
public sealed partial class OfferController : Component
{
    /// <summary>The order in which the groups start.</summary>
    public List<OfferGroup> offerGroups = [];
    public int numDisplayableNormalOfferGroups = 3, numDisplayableSpecialOfferGroups = 1;

    bool offerStarted;

    /// <summary>The running groups in the order in which they started.</summary>
    public List<OfferGroup> currentShowingOffers { get; } = [];

    public void StartOfferGroups()
    {
        if (offerStarted) return;

        offerStarted = true;
        FillSlots(special: false);
        FillSlots(special: true);
    }

    int NumberShowing(bool special) => currentShowingOffers.Count(group => group.IsSpecialEventOffer == special);

    void FillSlots(bool special)
    {
        int most = special ? numDisplayableSpecialOfferGroups : numDisplayableNormalOfferGroups;
        foreach (var group in offerGroups)
            if (group.IsSpecialEventOffer == special && NumberShowing(special) < most) SetupOfferAndDisplayOffer(group);
    }

    void SetupOfferAndDisplayOffer(OfferGroup group)
    {
        if (currentShowingOffers.Contains(group) || group.GetOfferGroupState() == OfferGroup.OfferGroupState.Finished) return;

        if (group.GetOfferGroupState() == OfferGroup.OfferGroupState.Inactive) group.StartOfferGroup();
        group.SetupOfferButton(showAtTop: group.IsSpecialEventOffer);
        Hear(group.OnOfferComplete, MakeRoom);
        currentShowingOffers.Add(group);

        void MakeRoom()
        {
            Unhear(group.OnOfferComplete, MakeRoom);
            currentShowingOffers.Remove(group);
            FillSlots(group.IsSpecialEventOffer);
        }
    }
}
