namespace PexloGames;

/// <summary>Lets the player choose a habitat for the place that he clicked.</summary>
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
        // Without a crafting page this popup has to come back, because closing it is what resumes the game.
        if (HabitatManager.Instance.craftingUI?.ShowUIIfRecipeVisible(recipe.ID, null, null) is null) Show();
    }
}
