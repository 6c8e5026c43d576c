namespace PexloGames;

/// <summary>The shop page with packs, side by side. It is built anew whenever it opens, because offers come and go.</summary>
public sealed class PackStore : Store
{
    const float gap = 16, secondsToScroll = 0.8f, spring = 8, nextPage = 100;

    /// <summary>The order is that of the page.</summary>
    public List<PackOffer> offers = [];

    /// <summary>The frame for one pack.</summary>
    public Template packUIParentWidgetPrefab = null!;
    public PackOfferController packOfferController = null!;

    /// <summary>Shown while no pack is on sale.</summary>
    public SceneObject? emptyNote;

    readonly Dictionary<Offer, PackOfferUI> packPanelsByOffers = [];

    float packUIGridCellWidth = 800;
    Grid packPanelGrid = null!;
    CentreOnChild centerOnChild = null!;

    public override void Build()
    {
        if (Check()) Fill();
        TellBuild();
    }

    /// <summary>True if the page has to be built. That is not needed if it is open and shows every active pack.</summary>
    public override bool Check()
    {
        if (currentOpen == this && offers.TrueForAll(offer => !offer.Active || packPanelsByOffers.ContainsKey(offer))) return false;

        currentOpen?.Hide();
        currentOpen = this;
        parent = Interface.AddChild(sorter.Object, groupPrefab);
        return true;
    }

    public override void Hide()
    {
        foreach (var offer in offers)
        {
            Unhear(offer.OnPurchaseSuccessful, OnOfferPurchaseCallback);
            Unhear(offer.OnOfferExpired, RemoveExpiredOffer);
        }
        packPanelsByOffers.Clear();
        Objects.Destroy(parent);
        parent = null;
        ShowNote(false);
        if (currentOpen == this) currentOpen = null;
        TellHide();
    }

    public void ScrollToPack(PackOffer packOffer)
    {
        if (!packPanelsByOffers.TryGetValue(packOffer, out var panel))
        {
            Debug.LogError($"The pack offer {packOffer.Object.Name} has no packUI spawned for it!");
            return;
        }
        var cell = panel.Object.Parent!;
        packOfferController.After(Wait.RealSeconds(secondsToScroll), () => // this tab may not be visible yet
        {
            if (cell.IsAlive && centerOnChild.IsAlive) centerOnChild.CentreOn(cell);
        });
    }

    /// <summary>Removes the page when the shop has closed, unless it was opened again meanwhile.</summary>
    protected override void OnDisabled()
    {
        if (currentOpen == this && !App.IsQuitting && !PlayerScreen.IsShowingView(ViewNames.MenuShop)) Hide();
    }

    void Fill()
    {
        var row = Shelf;
        packPanelGrid = row.Get<Grid>()!;
        centerOnChild = row.Get<CentreOnChild>() ?? row.Add<CentreOnChild>();
        (centerOnChild.springStrength, centerOnChild.nextPageThreshold) = (spring, nextPage);
        foreach (var offer in offers)
        {
            Hear(offer.OnOfferExpired, RemoveExpiredOffer);
            if (!offer.Active) continue;

            Hear(offer.OnPurchaseSuccessful, OnOfferPurchaseCallback);
            var cell = Interface.AddChild(row, packUIParentWidgetPrefab);
            var panel = packPanelsByOffers[offer] = packOfferController.SpawnOfferUIToWidget(cell, offer, soloPopup: false);
            panel.DinoRewardUI?.Show();
            packUIGridCellWidth = cell.Get<Widget>()!.Size.X + gap;
        }
        packPanelGrid.cell.X = packUIGridCellWidth;
        Arrange();
    }

    void OnOfferPurchaseCallback(Offer offer)
    {
        if (!offer.Repurchasable) RemovePackUI(offer);
    }

    void RemoveExpiredOffer(Offer offer)
    {
        Unhear(offer.OnOfferExpired, RemoveExpiredOffer);
        RemovePackUI(offer);
    }

    void RemovePackUI(Offer offer)
    {
        if (!packPanelsByOffers.Remove(offer, out var panel)) return;

        Objects.Destroy(panel.Object.Parent);
        Arrange();
    }

    void Arrange()
    {
        packPanelGrid.Reposition();
        ShowNote(packPanelsByOffers.Count == 0);
        After(Wait.NextFrame, sorter.ResetScrolls);
    }

    void ShowNote(bool on) => emptyNote.Alive()?.ActiveSelf = on;
}
