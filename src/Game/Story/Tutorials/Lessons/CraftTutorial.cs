namespace PexloGames;

/// <summary>The lesson about crafting. It starts when the crafting page opens, and closes the page at the end.</summary>
public sealed class CraftTutorial : InSceneTutorial
{
    const float secondsToSeeIt = 1.2f, secondsFromAbove = 4;

    public CraftingUI craftingUI = null!;

    /// <summary>If it is null, the recipe of the current objective is used.</summary>
    public CraftingRecipe? recipeToCraft;

    CraftingRecipe? Recipe =>
        recipeToCraft ?? OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentUncompletedQuests().OfType<CraftQuest>()
        .FirstOrDefault()?.RecipeToCraft;

    public override void StartTutorial() => WhenShown(ViewNames.Crafting, Begin);

    public override void RaiseTutorialFinished()
    {
        TutorialManager.Instance?.Start(BringBack());
        base.RaiseTutorialFinished();
    }

    [ByName] public void ShowNeededRecipe() => craftingUI.ShowIngredientRecipe(Recipe);

    /// <summary>
    /// Closes the page once the player has seen the result, unless he goes on there. A new habitat is shown from above first.
    /// </summary>
    static IEnumerator<Wait> BringBack()
    {
        yield return Wait.NextFrame; // the press that has made it is over
        for (float waited = 0; waited < secondsToSeeIt; waited += Time.Delta)
        {
            if (Input.PointerWentDown && MainSceneUIManager.Instance is { CurrentViewName: ViewNames.Crafting }) yield break;
            yield return Wait.NextFrame;
        }
        if (MainSceneUIManager.Instance is { CurrentViewName: ViewNames.Main }) yield return Wait.Seconds(secondsFromAbove);
        if (MainSceneUIManager.Instance is { CurrentViewName: ViewNames.Crafting or ViewNames.Main, CurrentPopup: null } ui) ui.ChangeView(ViewNames.Follow);
    }

    void Begin()
    {
        if (Recipe is { } recipe && CraftingUI.Tabs.TryGetValue(recipe.RecipeCategory, out int tab)) craftingUI.tabSwitcher.GoToTab(tab);
        base.StartTutorial();
    }
}
