namespace PexloGames;

/// <summary>Puts saddles on the player's dinosaurs.</summary>
static class Saddler
{
    /// <summary>Takes the saddle out of the player's things, if there is one.</summary>
    public static bool PutOn(Dino dino, CraftableItem saddle)
    {
        if (dino.dinoBlueprint is not PlayerDino own || CraftingData.Instance?.CraftingResourcesAndCraftables.TakeAmount(saddle.Craftable, 1) != true) return false;

        own.SetIsSaddled(true);
        dino.ToggleSaddle();
        return true;
    }

    /// <summary>Opens its recipe, or the research that it takes.</summary>
    public static void OfferRecipe(CraftableItem saddle, Action whenMade)
    {
        if (CraftingData.Instance?.Recipes.GetItemRecipe(saddle.Craftable) is { } recipe) Objects.First<CraftingUI>()?.ShowUIIfRecipeVisible(recipe.ID, whenMade, null);
    }
}
