namespace PexloGames;

/// <summary>All recipes of the game.</summary>
[Unfinished("there are none")]
public sealed class CraftingRecipeContainer : DataAsset
{
    public CraftingRecipe? GetItemRecipe(CraftingResourcesAndCraftableKeys item) => null;
}
