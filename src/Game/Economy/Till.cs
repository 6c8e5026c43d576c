namespace PexloGames;

/// <summary>
/// The one way to pay and to be paid. Price and goods change hands in one saved step: whenever the game ends, the player has either the
/// one or the other.
/// </summary>
public static class Till
{
    /// <summary>False, and nothing happens, if there is too little. Without a supply it is free.</summary>
    public static bool Pay(Supply? supply, int price, Action takeGoods) => Trade(() => supply?.UseSupply(price) != false, takeGoods);

    /// <summary>All of it, or nothing happens.</summary>
    public static bool Pay(SupplyRequirementsDictionary? price, Action takeGoods) => Trade(() => Missing(price).Count == 0 && TakeWhatIsThere(price), takeGoods);

    /// <summary>Gems pay for what is missing; what is there of the price goes too.</summary>
    public static bool Pay(SupplyRequirementsDictionary? price, Supply gems, int gemsForMissing, Action takeGoods) =>
        Trade(() => gems.UseSupply(gemsForMissing) && TakeWhatIsThere(price), takeGoods);

    /// <summary>The shop buys something from the player.</summary>
    public static void Sell(int price, Action giveAway)
    {
        var silver = SupplyContainer.Instance.Gold;
        Preferences.SaveTogether(() =>
        {
            giveAway();
            silver.AddSupply(price, true);
        });
        ResourceCollectionEmitter.SpawnCounter(silver, price, isGivenAlready: true);
        SoundManager.Instance?.PlayOnce(SoundManager.Instance.gainCoins, 1);
    }

    public static SupplyRequirementsDictionary Missing(SupplyRequirementsDictionary? price)
    {
        var missing = new SupplyRequirementsDictionary();
        foreach (var (supply, amount) in price ?? [])
            if (supply.Amount < amount) missing[supply] = amount - supply.Amount;
        return missing;
    }

    static bool Trade(Func<bool> pay, Action takeGoods)
    {
        bool isPaid = false;
        Preferences.SaveTogether(() =>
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
