namespace PexloGames;

public partial class CraftingUI
{
    /// <summary>Shows the recipe for this ingredient.</summary>
    public void ShowIngredientRecipe(CraftableItem ingredient) => ShowIngredientRecipe(Recipes.GetItemRecipe(ingredient.Craftable));
}
