namespace PexloGames;

/// <summary>Lets the player choose a habitat for the place that he clicked.</summary>
public sealed class HabitatCraftingPopup : PopupWindow
{
    public CraftingRecipeButton[] habitatRecipeButtons = [];

    protected override void OnCreated()
    {
        foreach (var button in habitatRecipeButtons) Hear(button.OnRecipeButtonPressed, CraftinRecipeButton_OnRecipeButtonPressed);
    }

    void CraftinRecipeButton_OnRecipeButtonPressed(CraftingRecipe recipe)
    {
        if (TutorialManager.RefusesBeginner()) return;

        ClearPopup();
        // Without a crafting page this popup has to come back, because closing it is what resumes the game.
        if (HabitatManager.Instance.craftingUI?.ShowUIIfRecipeVisible(recipe.ID, null, null) is null) Show();
    }
}
