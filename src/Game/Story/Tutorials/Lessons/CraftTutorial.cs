namespace PexloGames;

/// <summary>Crafting: it begins when the player has opened the crafting screen, and brings him back into the world.</summary>
public sealed class CraftTutorial : InSceneTutorial
{
    const float secondsToSeeIt = 1.2f, secondsFromAbove = 4;

    public CraftingUI craftingUI = null!;

    /// <summary>Without one it is what the story asks for.</summary>
    public CraftingRecipe? recipeToCraft;

    CraftingRecipe? Recipe => recipeToCraft ?? OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentUncompletedQuests().OfType<CraftQuest>().FirstOrDefault()?.RecipeToCraft;

    public override void StartTutorial() => WhenShown(ViewNames.Crafting, Begin);

    public override void RaiseTutorialFinished()
    {
        TutorialManager.Instance?.Start(BringBack());
        base.RaiseTutorialFinished();
    }

    [ByName] public void ShowNeededRecipe() => craftingUI.ShowIngredientRecipe(Recipe);

    /// <summary>Once he has seen what he made. A new habitat is shown from above.</summary>
    static IEnumerator<Wait> BringBack()
    {
        yield return Wait.Seconds(secondsToSeeIt);
        if (MainSceneUIManager.Instance is { CurrentViewName: ViewNames.Main }) yield return Wait.Seconds(secondsFromAbove);
        if (MainSceneUIManager.Instance is { CurrentViewName: ViewNames.Crafting or ViewNames.Main, CurrentPopup: null } ui) ui.ChangeView(ViewNames.Follow);
    }

    void Begin()
    {
        if (Recipe is { } recipe && CraftingUI.Tabs.TryGetValue(recipe.RecipeCategory, out int tab)) craftingUI.tabSwitcher.GoToTab(tab);
        base.StartTutorial();
    }
}
