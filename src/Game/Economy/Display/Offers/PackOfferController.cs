
/*
 * Builds the panel of a pack from its prefab, fills it, fits it into its parent and keeps its
 * remaining time up to date. Popups and page panels share SpawnOfferUIToWidget; ShowOffer adds the
 * shade, the currency counters and the opening. A popup that closes, for whatever reason, ends in
 * the Closed handler of HideWhenDone, which stops listening to the offer and has the panel
 * destroyed. Panels on a page get no such handler, so their owner removes them.
 */
namespace PexloGames;

/// <summary>Creates the interface of packs: as popups, or as panels on a page.</summary>
public sealed class PackOfferController : Component
{
    const float BASELINE_PACK_WIDTH = 800, secondsBetweenLooks = 1, secondsToLeave = 2;

    /// <summary>The parent of the popups.</summary>
    public SceneObject screenWidget = null!;

    /// <summary>The dark layer behind a popup.</summary>
    public SceneObject bgShade = null!;

    /// <summary>Distances from the left, right, bottom and top edges.</summary>
    public Vector4 soloPackUIAnchoring = new(70, -33, 25, -25), normalPackUIAnchoring = new(30, -20, 25, -33);

    /// <summary>Shows the pack as a popup, which is destroyed after it closes.</summary>
    public PackOfferUI ShowOffer(PackOffer offer)
    {
        var panel = SpawnOfferUIToWidget(screenWidget, offer, soloPopup: true);
        if (OversightModel.Instance.currencyParent.Alive() is { } purse) panel.OfferUI.AddUIParentToShow(purse);
        // The shade is tied to the signals before Show, so that it hears the popup open.
        Hear(panel.OfferUI.OnPopUpShow, () => bgShade.ActiveSelf = true);
        Hear(panel.OfferUI.OnPopUpHide, () => bgShade.ActiveSelf = false);
        panel.Show();
        return panel;
    }

    public void HideOffer(PackOfferUI packOfferUI)
    {
        packOfferUI.Hide();
        // The delay leaves the popup time to disappear before its object is destroyed.
        Objects.Destroy(packOfferUI.Object, secondsToLeave);
    }

    public void PerformPurchase(Offer offer) => offer.Choose();

    /// <summary>Creates the button for a pack. The caller sets what it does.</summary>
    public Button SpawnPackButton(SceneObject parent, PackOffer packOffer) =>
        Interface.AddChild(parent, packOffer.PackUIButtonPrefab).GetBelow<Button>(alsoInactive: true)!;

    public PackOfferUI SpawnOfferUIToWidget(SceneObject snapWidget, PackOffer offer, bool soloPopup)
    {
        var made = Interface.AddChild(snapWidget, offer.PackUIPrefab);
        var panel = made.GetBelow<PackOfferUI>(alsoInactive: true)!;
        // OfferUI reads this when it starts, and skips the start of a popup if it is part of a
        // page.
        panel.OfferUI.IsPartOfPage = !soloPopup;
        Fill(panel, offer);
        Fit(panel, made.GetBelow<ParentWidgetSnapper>(alsoInactive: true)!, snapWidget, soloPopup ? soloPackUIAnchoring : normalPackUIAnchoring);

        Hear(panel.OfferUI.OnBuyOfferButtonPressed, () => PerformPurchase(offer));
        panel.OfferUI.ToggleCloseButtonVisibility(soloPopup);
        if (soloPopup) HideWhenDone(panel, offer);
        Start(ShowTimeLeft(panel.OfferUI, offer)); // the panel itself may not be visible yet
        return panel;
    }

    static void Fill(PackOfferUI panel, PackOffer offer)
    {
        if (offer.supplyRewardContainer.Alive() is { } goods)
        {
            // Without rows for the goods an error is logged, but the price and dinosaurs are still
            // filled in.
            if (panel.SupplyRewardUI is { } rows) rows.Initialize(goods);
            else Debug.LogError("The offer gives supply/craftable rewards but there is no SupplyRewardUI to display it! Add a supplyRewardUI");
        }
        panel.DinoRewardUI?.Initialize(offer.Dinos);
        panel.OfferUI.SetCostLabel(offer.PriceInWords);
        // An offer that charges no supply shows its price without a currency icon.
        panel.OfferUI.SetCurrencySprite(offer.SupplyToCharge?.SpriteName ?? "");
    }

    static void Fit(PackOfferUI panel, ParentWidgetSnapper snapper, SceneObject to, Vector4 anchoring)
    {
        snapper.SnapWidgetTo(to, anchoring);
        // The width is read after snapping, because only then does it follow the parent. Parts
        // only ever shrink: a width of 600 gives a scale of 600 / 800 = 0.75, while 800 or more
        // leaves them as they are.
        float width = snapper.widgetToSnap.Size.X;
        if (width < BASELINE_PACK_WIDTH)
            foreach (var part in panel.transformsToScale) part.LocalScale = new(width / BASELINE_PACK_WIDTH);
    }

    void HideWhenDone(PackOfferUI panel, PackOffer offer)
    {
        Hear(panel.OfferUI.OnCloseButtonPressed, panel.OfferUI.Hide);
        Hear(offer.OnPurchaseSuccessful, HideAfterPurchase);
        Hear(offer.OnOfferExpired, HideAfterEnd);
        // The offer can outlast its popup. If these two stayed, a later purchase or expiry would
        // reach a panel that is gone.
        Hear(panel.OfferUI.Closed, () => // also by a journey or a film
        {
            Unhear(offer.OnPurchaseSuccessful, HideAfterPurchase);
            Unhear(offer.OnOfferExpired, HideAfterEnd);
            HideOffer(panel);
        });

        void HideAfterPurchase(Offer bought) => panel.OfferUI.Hide();

        void HideAfterEnd(Offer ended)
        {
            panel.OfferUI.Hide();
            Tell.Player("This offer is over");
        }
    }

    /// <summary>
    /// Looks once per second, in real time, until the panel is destroyed or the offer's timer
    /// stops. An offer without a running timer skips the loop, so its time label and plate are
    /// hidden at once.
    /// </summary>
    static IEnumerator<Wait> ShowTimeLeft(OfferUI popup, Offer offer)
    {
        while (popup.IsAlive && offer.ExpiryTimerActive)
        {
            popup.SetExpiryTimeLabel(Terms.Say("offerExpiryTimeTerm",
                ("TIMEREMAINING", CountdownTimer.GetCountdownStringWithLineBreaks(offer.expiryDate!.Value))));
            yield return Wait.RealSeconds(secondsBetweenLooks);
        }
        // The loop also ends when the panel is gone, hence the second look at whether it is alive.
        popup.Alive()?.SetExpiryTimeLabel("");
    }
}
