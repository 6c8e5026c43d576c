namespace PexloGames;

public partial class CraftableContainer
{
    public CraftableItem[] questItems = [];

    /// <summary>Takes all ingredients. Check first that there are enough.</summary>
    public void UseIngredients(SupplyRequirementsDictionary? ingredients)
    {
        foreach (var (supply, amount) in ingredients ?? []) supply.UseSupply(amount);
    }
}
