namespace PexloGames;

/// <summary>A pack on the shop page, with one button to buy it and one for the details.</summary>
public sealed partial class PackOfferPanelUI : Component
{
    public Button buyButton = null!, infoButton = null!;
    public DynamicLocalizedUILabel headingLabel = null!;
    public Label costLabel = null!;
    public Sprite currencySprite = null!;
    public SceneObject chosen = null!;

    public Signal OnBuyButtonPressed { get; } = new();
    public Signal OnInfoButtonPressed { get; } = new();

    public DinoRewardUI? PanelDinoRewardUI => Object.Get<DinoRewardUI>().Alive();

    public void SetHeadingLabel(string term) => headingLabel.SetTextFromTerm(term);
    public void SetCostLabel(string text) => costLabel.text = text;

    /// <summary>Its details are shown already, so a click would do nothing.</summary>
    public void SetChosen(bool isChosen)
    {
        chosen.ActiveSelf = isChosen;
        infoButton.ToggleClickability(!isChosen);
    }

    public void SetCurrencySprite(string spriteName)
    {
        currencySprite.Enabled = spriteName != "";
        if (spriteName != "") currencySprite.sprite = spriteName;
    }

    public void Show() => PanelDinoRewardUI?.Show();

    protected override void OnCreated()
    {
        buyButton.Clicks.Add(() => OnBuyButtonPressed.Raise());
        infoButton.Clicks.Add(() => OnInfoButtonPressed.Raise());
    }
}
