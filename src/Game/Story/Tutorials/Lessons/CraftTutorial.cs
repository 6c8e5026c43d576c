namespace PexloGames;

/// <summary>
/// The lesson about crafting. It starts when the crafting page opens, leads to the recipe that the quest needs until it is made, and closes
/// the page at the end.
/// </summary>
public sealed class CraftTutorial : InSceneTutorial
{
    const int chooseStepIndex = 0, makeStepIndex = 1;
    const float secondsToSeeIt = 1.2f, secondsFromAbove = 4;

    public CraftingUI craftingUI = null!;

    /// <summary>The step's text while the player looks at another recipe.</summary>
    public string textElsewhere = "";

    /// <summary>If it is null, the recipe of the current objective is used.</summary>
    public CraftingRecipe? recipeToCraft;

    CraftingController? heardController;
    SceneObject? makeButton;
    string textThere = "";

    /// <summary>The recipe with which the page opened.</summary>
    CraftingRecipe? shownFirst;

    /// <summary>The objective that it was begun for.</summary>
    CraftQuest? taught;

    static CraftQuest? Present => OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentUncompletedQuests().OfType<CraftQuest>().FirstOrDefault();

    CraftingRecipe? Recipe => recipeToCraft ?? Present?.RecipeToCraft;

    WaitForEventStep MakeStep => (WaitForEventStep)tutorialSteps[makeStepIndex];

    public override void StartTutorial() => WhenShown(ViewNames.Crafting, Begin);

    public override void RaiseTutorialFinished()
    {
        TutorialManager.Instance?.Start(BringBack(new(), taught));
        base.RaiseTutorialFinished();
    }

    [ByName] public void ShowNeededRecipe() => craftingUI.ShowIngredientRecipe(Recipe);

    protected override void OnCreated()
    {
        makeButton = MakeStep.indicatorTarget;
        textThere = MakeStep.labelText;
    }

    /// <summary>
    /// Points at the button only while it makes the right thing, and otherwise at the way there. Who chooses a recipe need not press OK before.
    /// </summary>
    protected override void Tick()
    {
        if (Step == chooseStepIndex && craftingUI.Alive() is { Showing: true, SelectedRecipe: { } shown } && (shownFirst ??= shown) != shown) GoTo(makeStepIndex);
        if (Step != makeStepIndex || Recipe is not { } needed || craftingUI.GetRecipePanel(needed.ID) is not { } card) return;

        var next = craftingUI.SelectedRecipe == needed ? makeButton
            : card.TabNum == craftingUI.SelectedTab ? card.Object : craftingUI.tabSwitcher.tabs[card.TabNum].tabButton.Object;
        if (next == MakeStep.indicatorTarget) return;

        MakeStep.SetIndicatorTarget(next);
        MakeStep.labelText = next == makeButton ? textThere : textElsewhere;
        TutorialManager.Instance?.ShowUIForStep(MakeStep);
    }

    protected override void StopListening()
    {
        base.StopListening();
        Unhear(heardController.Alive()?.OnQuestItemCrafted, FinishWhenMade);
        heardController = null;
    }

    /// <summary>
    /// Closes the page once the player has seen the result, unless he goes on there. A new habitat is shown from above first. Who has made nothing
    /// yet has closed the page himself, and may look on from where he wants.
    /// </summary>
    static IEnumerator<Wait> BringBack(PageUse use, CraftQuest? taught)
    {
        yield return Wait.NextFrame; // the press that has made it is over
        if (taught is { Complete: false }) yield break;

        for (float waited = 0; waited < secondsToSeeIt; waited += Time.Delta)
        {
            if (use.GoesOn && PlayerScreen.IsShowingView(ViewNames.Crafting, ViewNames.Follow)) yield break;
            yield return Wait.NextFrame;
        }
        for (float waited = 0; waited < secondsFromAbove && PlayerScreen.IsShowingView(ViewNames.Main); waited += Time.Delta)
        {
            if (use.GoesOn || Input.PointerWentDown) yield break; // he looks round up there
            yield return Wait.NextFrame;
        }
        if (PlayerScreen.IsShowingView(ViewNames.Crafting, ViewNames.Main) && MainSceneUIManager.Instance is { CurrentPopup: null } ui) ui.ChangeView(ViewNames.Follow);
    }

    void Begin()
    {
        if (Recipe is { } recipe && CraftingUI.Tabs.TryGetValue(recipe.RecipeCategory, out int tab)) craftingUI.tabSwitcher.GoToTab(tab);
        if (Recipe is { RecipeType: RecipeType.ITEM } small) OversightModel.Instance.StoryQuestController.QuestsModel?.GiveWhatTaskTakes(small.ingredients.Keys);
        StopListening();
        taught = Present;
        shownFirst = null;
        heardController = craftingUI.CraftingController;
        Hear(heardController.OnQuestItemCrafted, FinishWhenMade);
        // The first step is about the cards of another tab if he is to build a habitat. By then he knows the page.
        bool showsCards = craftingUI.tabContentGrid[craftingUI.SelectedTab].Object == ((PointingStep)tutorialSteps[chooseStepIndex]).IndicatorTarget;
        TutorialManager.Instance?.RunTutorial(this, showsCards ? chooseStepIndex : makeStepIndex);
    }

    /// <summary>The player may have made it before he has read what he can make here.</summary>
    void FinishWhenMade(object? sender, IntIdEventArgs recipe)
    {
        if (Step >= 0 && Step != makeStepIndex) GoTo(makeStepIndex);
        MakeStep.EventOccurred();
    }
}
