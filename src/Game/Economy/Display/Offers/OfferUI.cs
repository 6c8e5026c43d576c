namespace PexloGames;

/// <summary>Shows an offer and its price, as a popup or as a part of a page.</summary>
public sealed class OfferUI : PopupWindow
{
    public Button buyOfferButton = null!;
    public Label costLabel = null!;
    public Sprite currencySprite = null!;
    public Button? closeButton;
    public Label? expiryTimeLabel;

    /// <summary>What lies below the time, and shows only with it.</summary>
    public SceneObject? expiryTimePlate;

    public Signal OnBuyOfferButtonPressed { get; } = new();
    public Signal OnCloseButtonPressed { get; } = new();

    /// <summary>True if it is part of a shop page instead of a popup.</summary>
    public bool IsPartOfPage { get; set; }

    public void SetCostLabel(string cost) => costLabel.text = cost;

    public void SetCurrencySprite(string spriteName)
    {
        currencySprite.Enabled = spriteName != "";
        if (spriteName != "") currencySprite.sprite = spriteName;
    }

    /// <summary>It stands in one line, also if the text has several.</summary>
    public void SetExpiryTimeLabel(string text)
    {
        expiryTimePlate.Alive()?.ActiveSelf = text != "";
        if (expiryTimeLabel.Alive() is not { } label) return;

        label.Enabled = text != "";
        label.text = text.Replace('\n', ' ');
    }

    public void ToggleCloseButtonVisibility(bool on) => closeButton.Alive()?.Object.ActiveSelf = on;

    protected override void OnCreated()
    {
        buyOfferButton.Clicks.Add(() => OnBuyOfferButtonPressed.Raise());
        closeButton.Alive()?.Clicks.Add(() => OnCloseButtonPressed.Raise());
    }

    protected override void OnStarted()
    {
        if (!IsPartOfPage) base.OnStarted();
    }
}
