namespace PexloGames;

/// <summary>Puts saddles on the player's dinosaurs.</summary>
static class Saddler
{
    /// <summary>Uses up a saddle. Returns false if the player has none.</summary>
    public static bool PutOn(Dino dino, CraftableItem saddle)
    {
        if (dino.dinoBlueprint is not PlayerDino own || !Till.Pay(saddle, 1, () => Give(own))) return false;

        dino.ShowNewSaddle(); // on a page this is only a model of it
        return true;
    }

    /// <summary>Puts one on for nothing, also on the body outside or at home.</summary>
    public static void Give(PlayerDino own)
    {
        own.SetIsSaddled(true);
        if (HabitatManager.FindOutside(own) is { IsMounted: false } waiting) waiting.ShowNewSaddle();
        HabitatManager.Instance.GetDinoFromHabitat(own.FacilityEntityID)?.ShowNewSaddle();
    }

    /// <summary>Takes a saddle that the player has, or offers to make one and takes that. Returns whether he had one.</summary>
    public static bool TakeOrOffer(Species species, Action<CraftableItem> putOn)
    {
        if (CraftingData.Instance?.CraftingResourcesAndCraftables.GetCorrectSaddle(species) is not { } saddle) return false;

        bool hasOne = saddle.Amount > 0;
        if (hasOne) putOn(saddle);
        else OfferRecipe(saddle, () => putOn(saddle));
        return hasOne;
    }

    /// <summary>Opens the saddle's recipe, or the research that unlocks it.</summary>
    static void OfferRecipe(CraftableItem saddle, Action whenMade)
    {
        if (CraftingData.Instance?.Recipes.GetItemRecipe(saddle.Craftable) is { } recipe)
            Objects.First<CraftingUI>()?.ShowUIIfRecipeVisible(recipe.ID, whenMade, null);
    }
}
