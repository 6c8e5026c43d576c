namespace PexloGames;

/// <summary>What a thing is made of.</summary>
[Unfinished("nothing is made")]
public sealed class CraftingRecipe : DataAsset
{
    public int ID;
    public SupplyRequirementsDictionary ingredients = new();
    public float minutesToComplete;

    public bool Unlocked => false;
    public int GoldCost => ingredients.GetValueOrDefault(SupplyContainer.Instance.Gold);
    public float MinutesToComplete => minutesToComplete;
}
