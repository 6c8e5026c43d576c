/*
 * Fills a shop panel from a Currency and carries out its exchange when the player buys. Setup
 * writes price, amount, pictures and bonus, then connects the buy button. A click goes through
 * Confirmation to Buy, which asks the exchange handler and answers with a message or a sound.
 */
namespace PexloGames;

/// <summary>A panel in the shop that sells an amount of a supply for gems.</summary>
public sealed class CurrencyObject : ShopObject
{
    /// <summary>How many percent more than usual a gem buys here.</summary>
    public Label? bonusAmount;
    public SceneObject? bonusBadge;
    public Label amountLabel = null!;
    public Sprite currencySprite = null!;

    SupplyExchangeHandler supplyExchangeHandler = null!;

    public Currency thisCurrency { get; private set; } = null!;

    public void Setup(Currency data, SupplyExchangeHandler exchangeHandler)
    {
        thisCurrency = data;
        supplyExchangeHandler = exchangeHandler;
        var exchange = data.exchangeData;
        cost.SetText(Terms.Number(exchange.numGivenSupply));
        // All sprites below the icon get the same picture, inactive ones included.
        if (data.productIconPrefab is { } icon && itemSpriteRoot.Alive() is { } place)
            foreach (var part in Interface.AddChild(place, icon).GetAllBelow<Sprite>(alsoInactive: true)) part.sprite = data.bonusSprite;
        itemName.SetTextFromTerm(data.name);
        amountLabel.text = "x" + Terms.Number(exchange.numReceivedSupply);
        currencySprite.sprite = data.bonusSprite;
        ShowBonus(exchange);
        // Adds a handler with each call, so a panel should be set up only once.
        buyButton.Alive()?.Clicks.Add(() => Confirmation.AskIfDear(exchange.givenSupply, exchange.numGivenSupply, () => Buy(data)));
    }

    public void Buy(Currency currency)
    {
        if (!supplyExchangeHandler.AttemptExchange(currency.exchangeData))
        {
            OversightModel.Instance.ShowInfo("Not enough gems!");
            return;
        }
        if (currency.soundEffect is { } sound) SoundManager.Instance?.PlayOnce(sound, 1);
        else Debug.LogWarning($"Sound effect for {currency.name} hasn't been assigned");
    }

    void ShowBonus(SupplyExchangeData exchange)
    {
        if (bonusAmount.Alive() is not { } label || bonusBadge.Alive() is not { } badge) return;

        int usual = exchange.numGivenSupply * exchange.receivedSupply.AmountPerGem;
        // For 10 gems at 100 each, 1000 is usual; 1250 gives 100 * 250 / 1000 = 25 percent.
        // Fractions are cut off, so 1005 gives 0 and no badge. A usual amount of 0 would otherwise
        // divide by zero.
        int more = usual == 0 ? 0 : 100 * (exchange.numReceivedSupply - usual) / usual;
        badge.ActiveSelf = more > 0;
        label.text = Terms.Say("{PERCENT}% more", ("PERCENT", more));
    }
}
