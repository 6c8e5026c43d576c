/*
 * Trades one supply for another through Till.Pay, so payment and goods are saved together or not
 * at all. AttemptExchange adds a callback before the trade and a signal after a successful one; a
 * direct call of ExchangeSupply raises neither.
 */
namespace PexloGames;

/// <summary>Exchanges supplies, and calculates prices in gems.</summary>
public sealed partial class SupplyExchangeHandler : Component
{
    public Action<SupplyExchangeData>? OnAttemptingExchange { get; set; }
    public Signal<SupplyExchangeData> OnExchangeSuccessful { get; } = new();

    public bool AttemptExchange(SupplyExchangeData exchangeData)
    {
        OnAttemptingExchange?.Invoke(exchangeData);
        if (!ExchangeSupply(exchangeData)) return false;

        OnExchangeSuccessful.Raise(exchangeData);
        return true;
    }

    /// <summary>Returns false, and changes nothing, if there is too little to give.</summary>
    public bool ExchangeSupply(SupplyExchangeData supplyExchange) =>
        Till.Pay(supplyExchange.givenSupply, supplyExchange.numGivenSupply,
            () => supplyExchange.receivedSupply.AddSupply(supplyExchange.numReceivedSupply, true));
    public static int GetGemCostForSupplyAmount(Supply supply, int amount) => GemsFor(amount, supply.AmountPerGem);

    /// <summary>
    /// Rounds up for amounts from 1: at 10 per gem, 10 costs 9 / 10 + 1 = 1 and 11 costs 2. A
    /// perGem of 0 throws.
    /// </summary>
    static int GemsFor(int amount, int perGem) => (amount - 1) / perGem + 1;
}
