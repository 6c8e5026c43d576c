namespace PexloGames;

/// <summary>Asks which habitat shall be built on the place that the player chose.</summary>
public sealed class HabitatCraftingPopup : PopupWindow
{
    const int rankToBuild = 4;

    public CraftingRecipeButton[] habitatRecipeButtons = [];

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var button in habitatRecipeButtons) button.OnRecipeButtonPressed += CraftinRecipeButton_OnRecipeButtonPressed;
    }

    void CraftinRecipeButton_OnRecipeButtonPressed(CraftingRecipe recipe)
    {
        if (OversightModel.Instance.PlayerXpBank.PlayerLevel < rankToBuild)
        {
            UIFramework.Instance?.ShowInfo("Get to Rank 4 to unlock this feature");
            return;
        }
        ClearPopup();
        if (HabitatManager.Instance.craftingUI?.ShowUIIfRecipeVisible(recipe.ID, null, null) is null) Show(); // nothing follows that would give the world back
    }
}
