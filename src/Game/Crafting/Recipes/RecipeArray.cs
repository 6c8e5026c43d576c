namespace PexloGames;

/// <summary>Recipes that belong together.</summary>
public sealed class RecipeArray : DataAsset
{
    public CraftingRecipe[] Recipes = [];

    /// <summary>Makes them known to everybody.</summary>
    public void Initialise()
    {
        if (CraftingData.Instance is not { } crafting) return;

        foreach (var recipe in Recipes) crafting.Recipes.AddRecipe(recipe);
        crafting.Recipes.UpdateRecipeUnlockStates();
    }
}
