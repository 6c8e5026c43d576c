/*
 * Fills the window of an offer group with texts, colours and decoration, and holds at most one
 * pack panel, which the PackOfferController builds inside offerPlace. The window decides nothing
 * itself: clicks on the arrows and the close button are only raised as signals, and whoever
 * listens answers by calling ShowOffer, ToggleButton or ListOffers again. The panel and the
 * group's button colour are kept, because either may arrive before the other.
 */
namespace PexloGames;

/// <summary>Shows the offers of a group, one at a time.</summary>
public sealed class OfferGroupPopup : PopupWindow
{
    public enum NextButton { Left, Right, Both }

    public DynamicLocalizedUILabel timeRemainingLabel = null!, headingLabel = null!, descriptionLabel = null!;
    public Button closeButton = null!, rightButton = null!, leftButton = null!;

    /// <summary>The parents of the group's decoration, in front of the offer and behind it.</summary>
    public SceneObject OfferGroupFGDetailPanel = null!, OfferGroupBGDetailPanel = null!;
    public Sprite bgSprite = null!, headingSprite = null!;
    public Sprite? topFade, bottomFade;
    public string offerExpiryTimeTerm = "offerExpiryTimeTerm";

    /// <summary>The parent of the offer that is shown.</summary>
    public SceneObject offerPlace = null!;
    public PackOfferController packOfferController = null!;

    /// <summary>A short list of all offers in the group. Each line has the name of its offer's object.</summary>
    public Grid list = null!;
    public Template linePrefab = null!;

    PackOfferUI? panel;
    /// <summary>
    /// Null until SetOfferGroupDisplay has run; the buy button keeps the colour of its prefab until
    /// then.
    /// </summary>
    Colour? buyButtonColour;

    public Signal OnCloseButtonPressed { get; } = new();
    public Signal OnRightButtonPressed { get; } = new();
    public Signal OnLeftButtonPressed { get; } = new();

    public void SetTimeRemainingLabel(string text) => timeRemainingLabel.SetTextFromTerm("TIMEREMAINING", text, offerExpiryTimeTerm);
    public void SetHeadingLabel(string term) => headingLabel.SetTextFromTerm(term);
    public void SetDescriptionLabel(string term) => descriptionLabel.SetTextFromTerm(term);

    public SceneObject SpawnBackgroundDetails(Template template) => SpawnDetailsToPanel(OfferGroupBGDetailPanel, template);
    public SceneObject SpawnForegroundDetails(Template template) => SpawnDetailsToPanel(OfferGroupFGDetailPanel, template);

    public void SetOfferGroupDisplay(OfferGroupDisplayAsset display)
    {
        bgSprite.Colour = display.BGColor;
        headingSprite.Colour = display.HeadingBannerColor;
        headingLabel.UiLabel.Colour = display.OfferNameColor;
        descriptionLabel.UiLabel.Colour = display.OfferDescColor;
        buyButtonColour = display.BuyButtonColor;
        // Both fades are optional, and a missing one is skipped.
        foreach (var fade in (ReadOnlySpan<Sprite?>)[topFade, bottomFade])
            fade.Alive()?.Colour = display.FadeColor;
        ColourBuyButton();
    }

    /// <summary>
    /// Each test excludes only the opposite side, so Both passes the two of them: Left changes the
    /// left arrow alone, Both changes both.
    /// </summary>
    public void ToggleButton(NextButton button, bool toggle)
    {
        if (button != NextButton.Right) leftButton.Object.ActiveSelf = toggle;
        if (button != NextButton.Left) rightButton.Object.ActiveSelf = toggle;
    }

    public void ShowOffer(Offer? offer)
    {
        // The old panel goes first, so two never share offerPlace. Null, or an offer that is not a
        // pack, leaves the place empty.
        Objects.Destroy(panel.Alive()?.Object);
        panel = null;
        if (offer is not PackOffer pack) return;

        panel = packOfferController.SpawnOfferUIToWidget(offerPlace, pack, soloPopup: false);
        panel.DinoRewardUI?.Show();
        // The panel is new and knows nothing of the group's colour, so it is painted again for
        // each offer.
        ColourBuyButton();
    }

    /// <summary>
    /// Builds the list anew, so call it again when the offers or the chosen one change. An index
    /// outside the list as present marks no line.
    /// </summary>
    public void ListOffers(IReadOnlyList<Offer> offers, int present, Action<int> tellMore)
    {
        list.Object.DestroyAllChildren();
        foreach (var (i, offer) in offers.Index())
        {
            var line = Interface.AddChild(list.Object, linePrefab).Get<PackOfferPanelUI>()!;
            line.Object.Name = offer.Object.Name;
            line.SetHeadingLabel(offer.Object.Name);
            line.SetCostLabel(offer.PriceInWords);
            line.SetCurrencySprite(offer.SupplyToCharge?.SpriteName ?? "");
            line.SetChosen(i == present);
            Hear(line.OnBuyButtonPressed, offer.Choose);
            // Each pass has its own i, so a click on the third line calls tellMore(2).
            Hear(line.OnInfoButtonPressed, () => tellMore(i));
        }
        list.Reposition();
    }

    protected override void OnCreated()
    {
        rightButton.Clicks.Add(() => OnRightButtonPressed.Raise());
        leftButton.Clicks.Add(() => OnLeftButtonPressed.Raise());
        closeButton.Clicks.Add(() => OnCloseButtonPressed.Raise());
    }

    /// <summary>
    /// Does nothing while the colour or the panel is missing; whichever comes second calls it
    /// again.
    /// </summary>
    void ColourBuyButton()
    {
        if (buyButtonColour is { } colour && panel.Alive()?.OfferUI.buyOfferButton.Object.Get<Sprite>() is { } button) button.Colour = colour;
    }

    static SceneObject SpawnDetailsToPanel(SceneObject panel, Template template)
    {
        var detail = Interface.AddChild(panel, template);
        // Decoration without a Widget stays where AddChild has put it.
        detail.Get<Widget>()?.AnchorTo(panel);
        return detail;
    }
}
