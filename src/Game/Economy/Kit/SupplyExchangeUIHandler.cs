/*
 * Connects each button in its list with the exchange that it stands for. OnCreated adds a
 * SupplyExchangeHandler to the same object, writes the amounts on the buttons and listens to them.
 * A click goes through AttemptExchange to that handler, whose reports come back out through the
 * two callbacks.
 */
namespace PexloGames;

/// <summary>Carries out the exchanges of its buttons.</summary>
public sealed class SupplyExchangeUIHandler : Component
{
    public List<SupplyExchangeUIAndExchangeData> supplyExchangeUIAndExchangeDataList = [];

    SupplyExchangeHandler supplyExchangeHandler = null!;

    public Action<SupplyExchangeData>? OnAttemptingExchange { get; set; }
    public Action<SupplyExchangeData>? OnExchangeSuccessful { get; set; }

    /// <summary>
    /// Works only after OnCreated, which adds the handler.
    /// </summary>
    public void AttemptExchange(SupplyExchangeData exchangeData) => supplyExchangeHandler.AttemptExchange(exchangeData);

    protected override void OnCreated()
    {
        supplyExchangeHandler = Object.Add<SupplyExchangeHandler>();
        // The callback is looked up at each report, so it can be set or changed after creation.
        supplyExchangeHandler.OnAttemptingExchange = exchange => OnAttemptingExchange?.Invoke(exchange);
        Hear(supplyExchangeHandler.OnExchangeSuccessful, exchange => OnExchangeSuccessful?.Invoke(exchange));
        foreach (var (button, exchange) in supplyExchangeUIAndExchangeDataList)
        {
            // Each pass of the loop has its own exchange variable, so every button keeps its own
            // exchange.
            Hear(button.ExchangeButtonPressed, () => AttemptExchange(exchange));
            button.SetGivenSupplyLabel(exchange.numGivenSupply);
            button.SetRecievedSupplyLabel(exchange.numReceivedSupply);
        }
    }
}

[ContentRecord]
public sealed class SupplyExchangeUIAndExchangeData
{
    public SupplyExchangeUI supplyExchangeUI = null!;
    public SupplyExchangeData exchangeData = null!;

    public SupplyExchangeUIAndExchangeData() { }

    public SupplyExchangeUIAndExchangeData(SupplyExchangeUI supplyExchangeUI, SupplyExchangeData exchangeData) =>
        (this.supplyExchangeUI, this.exchangeData) = (supplyExchangeUI, exchangeData);

    /// <summary>
    /// Lets the loop in OnCreated take a pair apart; the button comes first.
    /// </summary>
    public void Deconstruct(out SupplyExchangeUI button, out SupplyExchangeData exchange) => (button, exchange) = (supplyExchangeUI, exchangeData);
}
