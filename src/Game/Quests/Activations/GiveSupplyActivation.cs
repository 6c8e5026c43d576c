namespace PexloGames;

/// <summary>Gives the player a supply to go on with.</summary>
public sealed class GiveSupplyActivation : QuestActivation
{
    public Supply supplyToGive = null!;
    public int amountToAdd;

    /// <summary>Gives only as much as the player lacks to have that amount.</summary>
    public bool useAmountAsMinimum;

    protected override void ActivateImpl()
    {
        int amount = useAmountAsMinimum ? amountToAdd - supplyToGive.Amount : amountToAdd;
        if (useAmountAsMinimum && amount < 1) return;

        Debug.Log($"Giving player {amount} {supplyToGive.AssetName}");
        supplyToGive.AddSupply(amount, updateLabels: true);
    }
}
