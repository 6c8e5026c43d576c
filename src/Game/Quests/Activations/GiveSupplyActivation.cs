namespace PexloGames;

/// <summary>Gives the player some of a supply.</summary>
public sealed class GiveSupplyActivation : QuestActivation
{
    public Supply supplyToGive = null!;
    public int amountToAdd;

    /// <summary>True if the player only gets what he lacks to have this amount.</summary>
    public bool useAmountAsMinimum;

    /// <summary>True if the player would get some of it now, because he has used it up.</summary>
    public bool Replaces(Supply supply) => useAmountAsMinimum && supply == supplyToGive && supply.Amount < amountToAdd;

    protected override void ActivateImpl()
    {
        int amount = useAmountAsMinimum ? amountToAdd - supplyToGive.Amount : amountToAdd;
        if (useAmountAsMinimum && amount < 1) return;

        Debug.Log($"Giving player {amount} {supplyToGive.AssetName}");
        supplyToGive.AddSupply(amount, updateLabels: true);
    }
}
