namespace PexloGames;

/// <summary>Puts saddles on the player's dinosaurs.</summary>
static class Saddler
{
    /// <summary>Uses up a saddle. Returns false if the player has none.</summary>
    public static bool PutOn(Dino dino, CraftableItem saddle)
    {
        if (dino.dinoBlueprint is not PlayerDino own || CraftingData.Instance?.CraftingResourcesAndCraftables.TakeAmount(saddle.Craftable, 1) != true)
            return false;

        own.SetIsSaddled(true);
        dino.ShowNewSaddle();
        return true;
    }

    /// <summary>Opens the saddle's recipe, or the research that unlocks it.</summary>
    public static void OfferRecipe(CraftableItem saddle, Action whenMade)
    {
        if (CraftingData.Instance?.Recipes.GetItemRecipe(saddle.Craftable) is { } recipe)
            Objects.First<CraftingUI>()?.ShowUIIfRecipeVisible(recipe.ID, whenMade, null);
    }
}
