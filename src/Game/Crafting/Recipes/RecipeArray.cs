namespace PexloGames;

/// <summary>A list of recipes as an asset.</summary>
public sealed class RecipeArray : DataAsset
{
    public CraftingRecipe[] Recipes = [];

    /// <summary>Adds them to the list of all recipes.</summary>
    public void Initialise()
    {
        if (CraftingData.Instance is not { } crafting) return;

        foreach (var recipe in Recipes) crafting.Recipes.AddRecipe(recipe);
        crafting.Recipes.UpdateRecipeUnlockStates();
    }
}
