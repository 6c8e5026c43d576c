/*
 * Shows one selected recipe and decides whether the player gets a button, a reason why there is
 * none, or a running timer. Initialise must come first, as it sets the controller and the button's
 * action; UpdateInfo then stores the recipe and picks one of three views: locked, research or
 * other. The signals of the research container and the events of the timer lead back to
 * UpdateInfo, so the view follows research that starts, ends or is skipped. Offer and Say keep the
 * button and the message from being visible together.
 */
namespace PexloGames;

/// <summary>All about one recipe, and the button that makes it. It lies on the crafting page, and opens alone where something is asked for.</summary>
public sealed class CraftingRecipeInfoParent : Component
{
    const string RECIPE_DESC_PREFIX = "RecipeDesc/", RESEARCH_PREFIX = "Research";

    public Label recipeNameLabel = null!, recipeDescLabel = null!;
    public Sprite recipeSprite = null!;
    public Button craftButton = null!;
    public Label craftButtonLabel = null!;

    /// <summary>In place of the button.</summary>
    public Label cantCraftLabel = null!;
    public CraftingRequirementsParent requirementsParent = null!;
    public CraftingIngredientParent ingredientsParent = null!;

    /// <summary>While research runs.</summary>
    public SceneObject researchTimerParent = null!;
    public TimeDelayUI researchTimerUI = null!;
    public SpriteProgressBar? researchProgressBar;
    public Label researchStateLabel = null!;
    public SceneObject skipTimerButton = null!;

    public SceneObject noSelectionLabel = null!, infoParent = null!;

    /// <summary>Who can live in a habitat.</summary>
    public CharacterDataList characterData = null!;
    public Grid habitatDinoGrid = null!;
    public Template dinoSilhouettePrefab = null!;

    CraftingUI craftingUI = null!;
    CraftingController craftingController = null!;
    /// <summary>
    /// Kept so that the research and timer handlers can draw the same recipe again. Null while
    /// nothing is selected.
    /// </summary>
    CraftingRecipe? selectedRecipe;

    static ResearchContainer Research => CraftingData.Instance!.Research;

    /// <summary>The page's own.</summary>
    public void Initialise(CraftingUI ui, CraftingController controller)
    {
        (craftingUI, craftingController) = (ui, controller);
        craftButton.Clicks.Set(craftingUI.Craft);
        Research.OnResearchStarted += ResearchStarted;
        // The start and the end of research need the same redraw, so one handler serves both.
        Research.OnResearchCompleted += ResearchStarted;
        researchTimerUI.TimeDelayFinished += ResearchFinished;
        researchTimerUI.TimeDelaySkipped += ResearchSkipped;
    }

    /// <summary>In a popup of its own, for one recipe.</summary>
    public void Initialise(CraftingUI ui, CraftingController controller, CraftingRecipe recipe, Action actionToPerform)
    {
        Initialise(ui, controller);
        // This has to follow the shared setup, which gives the button the page's action. The state
        // is read at the click and not here, because the research may become ready while the popup
        // is open; the same button then collects it instead of starting it.
        craftButton.Clicks.Set(() =>
        {
            if (recipe.RecipeType == RecipeType.RESEARCH && Research.ReadyToComplete(recipe.ResearchID)) Research.CompleteResearch(recipe.ResearchID);
            else controller.Craft(recipe, actionToPerform);
        });
        UpdateInfo(recipe);
    }

    /// <summary>Null for none.</summary>
    public void UpdateInfo(CraftingRecipe? recipe)
    {
        selectedRecipe = recipe;
        infoParent.ActiveSelf = recipe is not null;
        noSelectionLabel.ActiveSelf = recipe is null;
        if (recipe is null) return;

        Write(recipeNameLabel, recipe.AssetName);
        // Research has its own group of descriptions: a recipe named X is looked up as
        // RecipeDesc/X, a research named X as ResearchRecipeDesc/X.
        Write(recipeDescLabel, (recipe.RecipeType == RecipeType.RESEARCH ? RESEARCH_PREFIX : "") + RECIPE_DESC_PREFIX + recipe.AssetName);
        recipeSprite.sprite = recipe.SpriteName;
        ShowWhoLivesThere(recipe);
        requirementsParent.Object.ActiveSelf = !recipe.Unlocked;
        if (!recipe.Unlocked) ShowLockedRecipeUI(recipe);
        else if (recipe.RecipeType == RecipeType.RESEARCH) ShowCorrectUIForResearchRecipe(recipe);
        else ShowCorrectUIForRecipe(recipe);
    }

    protected override void OnDestroyed()
    {
        // Research reads the crafting data without a check, so this has to stop when that data is
        // already gone.
        if (CraftingData.Instance is null) return;

        Research.OnResearchStarted -= ResearchStarted;
        Research.OnResearchCompleted -= ResearchStarted;
    }

    void ShowWhoLivesThere(CraftingRecipe recipe)
    {
        // The old pictures go before the check below, so those of a habitat do not stay when
        // another kind of recipe is selected.
        habitatDinoGrid.Object.DestroyAllChildren();
        if (recipe.RecipeCategory != RecipeCategory.HABITAT || recipe.RecipeType != RecipeType.HABITAT) return;

        // Several characters can share a species; the first of them supplies its one silhouette.
        foreach (var dino in characterData.characters.Where(dino => dino.GetHabitatForChar() == recipe.HabitatClass).DistinctBy(static dino => dino.species))
            Interface.AddChild(habitatDinoGrid.Object, dinoSilhouettePrefab).Get<Sprite>()!.sprite = dino.silhouetteSprite;
        habitatDinoGrid.Reposition();
    }

    void ShowLockedRecipeUI(CraftingRecipe recipe)
    {
        // With null each of these hides only its own part, so it takes both calls to leave neither
        // button nor message.
        Offer(null);
        Say(null);
        requirementsParent.SetRequirements(recipe);
        ingredientsParent.ShowRecipeIngredients(recipe.Ingredients);
        researchTimerParent.ActiveSelf = false;
    }

    void ShowCorrectUIForRecipe(CraftingRecipe recipe)
    {
        researchTimerParent.ActiveSelf = false;
        ingredientsParent.ShowRecipeIngredients(recipe.Ingredients);
        // The order sets which reason is seen: the habitat limit comes before a tool that the
        // player already has, and the button is offered only if neither applies.
        if (!craftingController.CheckIfCanConstructHabitat(recipe)) Say("Reached current habitat limit!");
        else if (recipe.ToolType != ToolType.NULL && CraftingData.Instance!.Tools.GetCurrentQuantityOfTool(recipe.ToolType, recipe.ToolTier) > 0) Say("CRAFTED");
        else Offer(recipe.RecipeType switch { RecipeType.UPGRADE => "Upgrade", RecipeType.HABITAT => "Construct", _ => "Craft" });
    }

    void ShowCorrectUIForResearchRecipe(CraftingRecipe recipe)
    {
        bool isRunning = Research.CurrentlyResearching(recipe.ResearchID);
        researchTimerParent.ActiveSelf = isRunning;
        // Running research counts as paid, so its ingredients are no longer listed.
        ingredientsParent.ShowRecipeIngredients(isRunning ? null : recipe.Ingredients);
        if (isRunning) ShowRunningResearch(recipe.ResearchID);
        else
        {
            // Takes the timer of a research shown before off the display.
            researchTimerUI.SetTimeDelay(null);
            if (Research.IsComplete(recipe.ResearchID)) Say("Research Finished!");
            else if (Research.CurrentResearchProjects.Count == 0) Offer("Research");
            else SayWhatIsResearched();
        }
    }

    void ShowRunningResearch(int researchID)
    {
        // Ready means that the time is over but the result is not collected. The research still
        // counts as running, so the button now collects it, and there is nothing left to skip.
        bool isReady = Research.ReadyToComplete(researchID);
        Write(researchStateLabel, isReady ? "Research Finished!" : "Researching...");
        skipTimerButton.ActiveSelf = !isReady;
        if (isReady)
        {
            researchTimerUI.SetTimeDelay(null);
            researchProgressBar.Alive()?.SetValue(1);
            Offer("Complete!");
        }
        else
        {
            SetResearchTimerUI(researchID);
            Offer(null);
            Say(null);
        }
    }

    void SetResearchTimerUI(int researchID)
    {
        if (Research.GetResearchTimeDelay(researchID) is not { } delay)
        {
            Debug.LogError($"No Time Delay for ResearchID {researchID}");
            return;
        }
        researchTimerUI.SetTimeDelay(delay);
        // The filled part is one minus the remaining share: with 15 of 60 minutes left, 1 - 15 /
        // 60 gives 0.75. The clamp keeps the bar in range if the remaining time is negative or
        // longer than the total, and a total of 0 is left out because it cannot be divided by.
        if (delay.TotalTimeToWait > 0) researchProgressBar.Alive()?.SetValue(Math.Clamp(1 - (float)(delay.CompletionTime - TimeProvider.Now).TotalMinutes / delay.TotalTimeToWait, 0, 1));
    }

    void SayWhatIsResearched()
    {
        // Makes the label visible and hides the button; the real text follows below.
        Say("");
        // The caller has ruled out an empty list, so there is a first entry. Its asset name is
        // shown if there is no translation.
        string name = Research.GetRecipe(Research.CurrentResearchProjects.Values.First())?.AssetName ?? "";
        DynamicLocalizedUILabel.On(cantCraftLabel).SetTextFromTerm("RESEARCH", "\n" + (Terms.Translation(name) ?? name), "Already researching");
    }

    /// <summary>The button with that word, or none.</summary>
    void Offer(string? word)
    {
        craftButton.Object.ActiveSelf = word is not null;
        if (word is null) return;

        Write(craftButtonLabel, word);
        cantCraftLabel.Object.ActiveSelf = false;
    }

    /// <summary>Why there is no button, or nothing.</summary>
    void Say(string? words)
    {
        cantCraftLabel.Object.ActiveSelf = words is not null;
        if (words is null) return;

        Write(cantCraftLabel, words);
        craftButton.Object.ActiveSelf = false;
    }

    static void Write(Label label, string term) => DynamicLocalizedUILabel.On(label).SetTextFromTerm(term);

    void ResearchStarted(int researchID)
    {
        // The ID is not compared with the selected one, because any research that starts or ends
        // also changes whether the others can be started.
        if (selectedRecipe?.RecipeType == RecipeType.RESEARCH) UpdateInfo(selectedRecipe);
    }

    void ResearchFinished()
    {
        researchTimerUI.SetTimeDelay(null);
        // The end of the time only brings up the button to collect; the research is not completed
        // here.
        if (Object.IsActive && selectedRecipe is { RecipeType: RecipeType.RESEARCH } recipe && Research.ReadyToComplete(recipe.ResearchID)) UpdateInfo(recipe);
    }

    void ResearchSkipped(object? sender, SpendEventArgs spent)
    {
        researchTimerUI.SetTimeDelay(null);
        // A skip completes the research without another click. No redraw is needed here, since
        // CompleteResearch raises the signal that leads to UpdateInfo. The delay's own skip action
        // asks for the same completion, and whichever call comes second changes nothing.
        if (selectedRecipe is { RecipeType: RecipeType.RESEARCH } recipe) Research.CompleteResearch(recipe.ResearchID);
    }
}
