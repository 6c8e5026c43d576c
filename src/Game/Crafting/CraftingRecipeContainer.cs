/*
 * Recipe lookups give null and AddRecipe stores nothing, so callers have to cope with a missing
 * recipe.
 */
namespace PexloGames;

/// <summary>All recipes of the game.</summary>
[Unfinished("there are none")]
public sealed class CraftingRecipeContainer : DataAsset
{
    public void AddRecipe(CraftingRecipe recipe) { }
    public CraftingRecipe? GetRecipe(int recipeID) => null;
    public CraftingRecipe? GetHabitatRecipe(HabitatClass habitatClass) => null;
    public CraftingRecipe? GetItemRecipe(CraftingResourcesAndCraftableKeys item) => null;
}
