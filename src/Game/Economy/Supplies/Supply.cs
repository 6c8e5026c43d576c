namespace PexloGames;

/// <summary>A countable possession of the player. The asset itself holds the amount.</summary>
public class Supply : DataAsset
{
    public string spriteName = "";
    /// <summary>How much of it one gem buys; 0 if it is not for sale.</summary>
    public int amountPerGem;

    public Signal<object?, SupplyEventArgs> SupplyAmountChanged { get; } = new();

    public int Amount { get; set; }

    /// <summary>The amount before the last change.</summary>
    public int PreviousAmount { get; set; }

    public string SpriteName => spriteName;
    public int AmountPerGem => amountPerGem;

    /// <summary>Reads a saved amount. In older versions very large amounts overflowed and were saved as negative ones.</summary>
    public static int Stored(int amount) => amount < 0 ? int.MaxValue : amount;

    /// <summary>Sets the saved amount at the start of the game and removes all listeners.</summary>
    public void Initialize(int amount)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(amount);
        SupplyAmountChanged.Clear();
        Amount = PreviousAmount = amount;
    }

    public void AddSupply(int amountToAdd, bool updateLabels)
    {
        if (amountToAdd > 0) ChangeTo((int)Math.Min((long)Amount + amountToAdd, int.MaxValue), updateLabels);
    }

    /// <summary>Adds an amount, but not beyond the limit. A supply that is beyond it already keeps its amount.</summary>
    public void AddSupplyWithMaxLimit(int amountToAdd, int maxLimit) => AddSupply(Math.Min(amountToAdd, maxLimit - Amount), true);

    /// <summary>Takes the whole amount, or nothing if there is less.</summary>
    public bool UseSupply(int amountToUse)
    {
        if (amountToUse < 0 || amountToUse > Amount) return false;

        if (amountToUse > 0)
        {
            Log.Info($"The player gives {amountToUse} {AssetName} of {Amount}");
            ChangeTo(Amount - amountToUse, updateLabels: true);
        }
        return true;
    }

    void ChangeTo(int amount, bool updateLabels)
    {
        PreviousAmount = Amount;
        Amount = amount;
        SupplyAmountChanged.Raise(this, new SupplyEventArgs(Amount, PreviousAmount, updateLabels));
    }
}

public sealed class SupplyEventArgs(int amount, int previousAmount, bool updateLabels) : EventArgs
{
    public int Amount { get; } = amount;
    public int PreviousAmount { get; } = previousAmount;

    /// <summary>False if counters should not show this change yet.</summary>
    public readonly bool updateLabels = updateLabels;
}
