namespace PexloGames;

/// <summary>Anything the player has some of. The asset itself holds how much.</summary>
public class Supply : DataAsset
{
    public string spriteName = "";
    /// <summary>How much of it one gem buys; 0 is not for sale.</summary>
    public int amountPerGem;

    public event EventHandler<SupplyEventArgs>? SupplyAmountChanged;

    public int Amount { get; set; }

    /// <summary>Before the last change.</summary>
    public int PreviousAmount { get; set; }

    public string SpriteName => spriteName;
    public int AmountPerGem => amountPerGem;

    /// <summary>An amount from the saves. Older games let the largest ones run over into negative ones.</summary>
    public static int Stored(int amount) => amount < 0 ? int.MaxValue : amount;

    /// <summary>Sets the amount as it was saved, and drops all listeners.</summary>
    public void Initialize(int amount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        SupplyAmountChanged = null;
        Amount = PreviousAmount = amount;
    }

    public void AddSupply(int amountToAdd, bool updateLabels)
    {
        if (amountToAdd > 0) ChangeTo((int)Math.Min((long)Amount + amountToAdd, int.MaxValue), updateLabels);
    }

    /// <summary>Adds no more than the limit allows, and never takes anything away.</summary>
    public void AddSupplyWithMaxLimit(int amountToAdd, int maxLimit) => AddSupply(Math.Min(amountToAdd, maxLimit - Amount), true);

    /// <summary>Takes all that is asked for, or nothing when there is less.</summary>
    public bool UseSupply(int amountToUse)
    {
        if (amountToUse < 0 || amountToUse > Amount) return false;

        if (amountToUse > 0) ChangeTo(Amount - amountToUse, updateLabels: true);
        return true;
    }

    void ChangeTo(int amount, bool updateLabels)
    {
        PreviousAmount = Amount;
        Amount = amount;
        SupplyAmountChanged?.Invoke(this, new SupplyEventArgs(Amount, PreviousAmount, updateLabels));
    }
}

public sealed class SupplyEventArgs(int amount, int previousAmount, bool updateLabels) : EventArgs
{
    public int Amount { get; } = amount;
    public int PreviousAmount { get; } = previousAmount;

    /// <summary>Counters show the change now.</summary>
    public readonly bool updateLabels = updateLabels;
}
