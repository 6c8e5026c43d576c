namespace PexloGames;

/// <summary>
/// Where the player buys and sells. The price and the goods change hands in one saved step: both or neither, even if the game closes in the
/// middle or giving the goods fails. What is merely used up, such as a saddle, is taken from its supply.
/// </summary>
public static class Till
{
    /// <summary>Returns false, and changes nothing, if the supply is too small. Without a supply the goods are free.</summary>
    public static bool Pay(Supply? supply, int price, Action takeGoods) => Trade(() => supply?.UseSupply(price) != false, takeGoods);

    /// <summary>Pays a price in several supplies. Returns false, and changes nothing, if any of them is too small.</summary>
    public static bool Pay(SupplyRequirementsDictionary? price, Action takeGoods) =>
        Trade(() => Missing(price).Count == 0 && TakeWhatIsThere(price), takeGoods);

    /// <summary>Pays with the supplies that are there, and with gems for the missing rest.</summary>
    public static bool Pay(SupplyRequirementsDictionary? price, Supply gems, int gemsForMissing, Action takeGoods) =>
        Trade(() => gems.UseSupply(gemsForMissing) && TakeWhatIsThere(price), takeGoods);

    /// <summary>Pays the player silver for something that he gives away.</summary>
    public static void Sell(int price, Action giveAway)
    {
        var silver = SupplyContainer.Instance.Gold;
        TradeAll(() =>
        {
            giveAway();
            silver.AddSupply(price, true);
        });
        ResourceCollectionEmitter.SpawnCounter(silver, price, isGivenAlready: true);
        SoundManager.Instance?.PlayOnce(SoundManager.Instance.gainCoins, 1);
    }

    /// <summary>Gives the player a present: all that belongs to it, or nothing.</summary>
    public static void Give(Action goods) => TradeAll(goods);

    public static SupplyRequirementsDictionary Missing(SupplyRequirementsDictionary? price)
    {
        var missing = new SupplyRequirementsDictionary();
        foreach (var (supply, amount) in price ?? [])
            if (supply.Amount < amount) missing[supply] = amount - supply.Amount;
        return missing;
    }

    /// <summary>
    /// If the trade fails with an exception, the saves are as before. What it has changed besides them nobody can know, so the game starts again
    /// from them.
    /// </summary>
    static void TradeAll(Action trade)
    {
        try
        {
            Preferences.SaveTogether(trade);
        }
        catch
        {
            Preferences.News = new(SaveEvent.TradeFailed);
            PreferencesUtility.StartFromSaves();
            throw;
        }
    }

    static bool Trade(Func<bool> pay, Action takeGoods)
    {
        bool isPaid = false;
        TradeAll(() =>
        {
            isPaid = pay();
            if (isPaid) takeGoods();
        });
        return isPaid;
    }

    public static bool TakeWhatIsThere(SupplyRequirementsDictionary? price)
    {
        foreach (var (supply, amount) in price ?? []) supply.UseSupply(Math.Min(amount, supply.Amount));
        return true;
    }
}
