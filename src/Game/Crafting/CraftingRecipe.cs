namespace PexloGames;

/// <summary>What a thing is made of.</summary>
[Unfinished("nothing is made")]
public sealed class CraftingRecipe : DataAsset
{
    public int ID;
    public SupplyRequirementsDictionary ingredients = new();
    public float minutesToComplete;
    public int researchID;

    public bool Unlocked => false;
    public string SpriteName => "";
    public int GoldCost => SupplyContainer.Instance is { } purse ? ingredients.GetValueOrDefault(purse.Gold) : 0;
    public float MinutesToComplete => minutesToComplete;

    /// <summary>How many come out of it.</summary>
    public int Quantity => 1;

    /// <summary>With all that has to be known before.</summary>
    public void UnlockIncludingPrereqs() { }
}
