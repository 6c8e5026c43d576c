namespace PexloGames;

/// <summary>What a thing is made of.</summary>
[Unfinished("nothing is made")]
public sealed class CraftingRecipe : DataAsset
{
    public int ID;
}
