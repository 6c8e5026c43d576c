namespace PexloGames;

/// <summary>Shows one recipe with all details and the button that crafts it. It is part of the crafting page, and also opens as a popup.</summary>
public sealed class CraftingRecipeInfoParent : Component
{
    const string RECIPE_DESC_PREFIX = "RecipeDesc/", RESEARCH_PREFIX = "Research", wherePrefix = "FoundIn/";
    const float secondsToAppear = 0.2f;

    public Label recipeNameLabel = null!, recipeDescLabel = null!;
    public Sprite recipeSprite = null!;
    public RecipeGround recipeGround = null!;

    /// <summary>The time for research and building.</summary>
    public SceneObject durationParent = null!;
    public Label durationLabel = null!;
    public Button craftButton = null!;
    public Label craftButtonLabel = null!;

    /// <summary>Shown instead of the button.</summary>
    public Label cantCraftLabel = null!;
    public CraftingRequirementsParent requirementsParent = null!;
    public CraftingIngredientParent ingredientsParent = null!;

    /// <summary>Shown while research is running.</summary>
    public SceneObject researchTimerParent = null!;
    public TimeDelayUI researchTimerUI = null!;
    public SpriteProgressBar? researchProgressBar;
    public Label researchStateLabel = null!;
    public SceneObject skipTimerButton = null!;

    /// <summary>Shown beside the remaining time.</summary>
    public SceneObject researchClock = null!;

    public SceneObject noSelectionLabel = null!, infoParent = null!;

    /// <summary>The dinosaurs for a habitat, or the recipes that research unlocks.</summary>
    public Grid habitatDinoGrid = null!;
    public Label gridCaption = null!;

    /// <summary>Tells where the player finds what an item takes.</summary>
    public Label whereLabel = null!;
    public CharacterDataList characterData = null!;
    public Template dinoSilhouettePrefab = null!, rewardPrefab = null!;

    CraftingController craftingController = null!;
    CraftingRecipe? selectedRecipe;

    /// <summary>What a popup was opened for. It returns to it when other research is out of the way.</summary>
    CraftingRecipe? asked;

    /// <summary>The research that was ready when the details were written, or -1.</summary>
    int readyResearch = -1;
    int shownPercent;

    /// <summary>Whoever clicks quickly would make the next thing by mistake when the recipe changes by itself, or be asked for gems after the last one.</summary>
    readonly Deliberate next = new(pause: 1.2);

    /// <summary>Where the pointer was when he pressed the button last.</summary>
    Vector2? pressedAt;

    /// <summary>True while the player may go on pressing, even if the button is hidden: he has not chosen what comes into the same place.</summary>
    public bool IsStillPressing => pressedAt is { } place && Deliberate.IsStillAt(place);

    bool HasAll => selectedRecipe is { } recipe && craftingController.CheckIfEnoughGoldToCraft(recipe) && craftingController.CheckIfEnoughResources(recipe);

    static ResearchContainer Research => CraftingData.Instance!.Research;

    /// <summary>For the crafting page, where the button crafts the selected recipe.</summary>
    public void Initialise(CraftingUI ui, CraftingController controller) => Initialise(controller, ui.Craft, ui.LeadTo);

    /// <summary>For a popup with a single recipe.</summary>
    public void Initialise(CraftingUI ui, CraftingController controller, CraftingRecipe recipe, Action actionToPerform)
    {
        asked = recipe;
        Initialise(controller, () =>
        {
            if (selectedRecipe is { } shown) ui.Craft(shown, shown == recipe ? actionToPerform : null);
        }, UpdateInfo);
        UpdateInfo(recipe);
    }

    /// <summary>Shows a recipe, or none for null.</summary>
    public void UpdateInfo(CraftingRecipe? recipe)
    {
        if (!IsStillPressing) next.End();
        else if (recipe != selectedRecipe) next.BeginHere();
        readyResearch = Research.ReadyResearchID();
        selectedRecipe = recipe;
        Show(infoParent, recipe is not null);
        Show(noSelectionLabel, recipe is null);
        if (recipe is null) return;

        Write(recipeNameLabel, recipe.AssetName);
        Write(recipeDescLabel, (recipe.RecipeType == RecipeType.RESEARCH ? RESEARCH_PREFIX : "") + RECIPE_DESC_PREFIX + recipe.AssetName);
        recipeSprite.sprite = recipe.SpriteName;
        recipeGround.Show(recipe);
        durationParent.ActiveSelf = recipe.MinutesToComplete > 0;
        durationLabel.text = RecipePanel.ShortTime(TimeSpan.FromMinutes(recipe.MinutesToComplete));
        ShowWhatItIsGoodFor(recipe);
        Show(requirementsParent.Object, !recipe.Unlocked || WaitsForCompletion(recipe));
        if (!recipe.Unlocked) ShowLockedRecipeUI(recipe);
        else if (recipe.RecipeType == RecipeType.RESEARCH) ShowCorrectUIForResearchRecipe(recipe);
        else ShowCorrectUIForRecipe(recipe);
    }

    /// <summary>Updates the progress of running research, and what can be done as soon as any is ready.</summary>
    protected override void Tick()
    {
        if (selectedRecipe is not null && Research.ReadyResearchID() != readyResearch) UpdateInfo(selectedRecipe);
        if (researchTimerUI.timeDelayRef is { } delay && PercentDone(delay) != shownPercent) ShowProgress(PercentDone(delay));
    }

    protected override void OnEnabled()
    {
        pressedAt = null; // that was on the page before
        if (selectedRecipe is not null) UpdateInfo(selectedRecipe);
    }

    void Initialise(CraftingController controller, Action craft, Action<CraftingRecipe> leadTo)
    {
        craftingController = controller;
        Hear(requirementsParent.Followed, leadTo);
        craftButton.Clicks.Add(() =>
        {
            if (!next.Takes()) return;

            pressedAt = Pointer.Position;
            bool hadAll = HasAll;
            craft();
            if (hadAll && !HasAll) next.BeginHere();
        });
        Hear(Research.OnResearchStarted, ResearchChanged);
        Hear(Research.OnResearchCompleted, ResearchChanged);
        Hear(researchTimerUI.TimeDelayFinished, ResearchFinished);
    }

    void ShowWhatItIsGoodFor(CraftingRecipe recipe)
    {
        habitatDinoGrid.Object.DestroyAllChildren();
        string[] places = recipe.RecipeType is RecipeType.HABITAT or RecipeType.RESEARCH ? [] : [.. PlacesOf(recipe.Ingredients)];
        whereLabel.Object.ActiveSelf = places.Length > 0;
        whereLabel.text = string.Join("\n", places);
        gridCaption.Object.ActiveSelf = places.Length > 0 || recipe.RecipeType is RecipeType.HABITAT or RecipeType.RESEARCH;
        if (places.Length > 0) Write(gridCaption, "Where you find it");
        if (recipe.RecipeType == RecipeType.HABITAT)
            ShowPictures("Room for", dinoSilhouettePrefab, characterData.characters.Where(dino => dino.GetHabitatForChar() == recipe.HabitatClass)
                .DistinctBy(static dino => dino.species).Select(static dino => dino.silhouetteSprite));
        else if (recipe.RecipeType == RecipeType.RESEARCH)
            ShowPictures("Leads to", rewardPrefab, recipe.ResearchRewards.Select(id => craftingController.Recipes.RecipeList[id])
                .Where(static reward => reward.RecipeType != RecipeType.RESEARCH).Select(static reward => reward.SpriteName));
    }

    static IEnumerable<string> PlacesOf(SupplyRequirementsDictionary ingredients) =>
        ingredients.Keys.Select(static thing => Terms.Translation(wherePrefix + thing.AssetName)).OfType<string>();

    void ShowPictures(string caption, Template look, IEnumerable<string> sprites)
    {
        Write(gridCaption, caption);
        foreach (string sprite in sprites) Interface.AddChild(habitatDinoGrid.Object, look).Get<Sprite>()!.sprite = sprite;
        habitatDinoGrid.Reposition();
    }

    void ShowLockedRecipeUI(CraftingRecipe recipe)
    {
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
        if (!craftingController.CheckIfCanConstructHabitat(recipe)) Say("Reached current habitat limit!");
        else if (!craftingController.CheckIfCanUpgradeHabitat(recipe)) Say("No habitat can grow like this now");
        else if (recipe.ToolType != ToolType.NULL && CraftingData.Instance!.Tools.GetCurrentQuantityOfTool(recipe.ToolType, recipe.ToolTier) > 0)
            Say("CRAFTED");
        else Offer(recipe.RecipeType switch { RecipeType.UPGRADE => "Upgrade", RecipeType.HABITAT => "Construct", _ => "Craft" });
    }

    void ShowCorrectUIForResearchRecipe(CraftingRecipe recipe)
    {
        bool isRunning = Research.CurrentlyResearching(recipe.ResearchID), isPaid = isRunning || Research.IsComplete(recipe.ResearchID);
        Show(researchTimerParent, isRunning);
        ingredientsParent.ShowRecipeIngredients(isPaid ? null : recipe.Ingredients);
        if (isRunning) ShowRunningResearch(recipe.ResearchID);
        else
        {
            researchTimerUI.SetTimeDelay(null);
            if (Research.IsComplete(recipe.ResearchID)) Say("Research Finished!");
            else if (Research.CanStart) Offer("Research");
            else if (WaitsForCompletion(recipe))
            {
                Offer(null);
                Say(null);
                requirementsParent.AskToComplete(Research.GetRecipe(readyResearch)!);
            }
            else SayWhatIsResearched();
        }
    }

    /// <summary>True for research that cannot begin because the player has not completed another one that is ready.</summary>
    bool WaitsForCompletion(CraftingRecipe recipe) =>
        recipe.RecipeType == RecipeType.RESEARCH && readyResearch >= 0 && readyResearch != recipe.ResearchID && !Research.IsComplete(recipe.ResearchID);

    void ShowRunningResearch(int researchID)
    {
        bool isReady = Research.ReadyToComplete(researchID);
        Write(researchStateLabel, isReady ? "Research Finished!" : "Researching...");
        researchClock.ActiveSelf = skipTimerButton.ActiveSelf = !isReady;
        if (isReady)
        {
            researchTimerUI.SetTimeDelay(null);
            ShowProgress(100);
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
        ShowProgress(PercentDone(delay));
    }

    static int PercentDone(TimeDelay delay) => (int)(100 * delay.ShareDone);

    void ShowProgress(int percent)
    {
        shownPercent = percent;
        researchProgressBar.Alive()?.SetValue(percent / 100f);
    }

    void SayWhatIsResearched()
    {
        Say("");
        string name = Research.GetRecipe(Research.CurrentResearchProjects.Values.First())?.AssetName ?? "";
        DynamicLocalizedUILabel.On(cantCraftLabel).SetTextFromTerm("RESEARCH", "\n" + Terms.Say(name), "Already researching");
    }

    /// <summary>Shows the button with this text, or hides it for null.</summary>
    void Offer(string? word)
    {
        Show(craftButton.Object, word is not null);
        if (word is null) return;

        Write(craftButtonLabel, word);
        cantCraftLabel.Object.ActiveSelf = false;
    }

    /// <summary>Shows this text instead of the button, or hides it for null.</summary>
    void Say(string? words)
    {
        Show(cantCraftLabel.Object, words is not null);
        if (words is null) return;

        Write(cantCraftLabel, words);
        craftButton.Object.ActiveSelf = false;
    }

    /// <summary>Shows or hides a part. It fades in, even while the game is paused.</summary>
    static void Show(SceneObject part, bool isShown)
    {
        if (isShown && !part.ActiveSelf && part.Get<Widget>() is { } widget)
        {
            widget.alpha = 0;
            widget.FadeTo(1, secondsToAppear);
        }
        part.ActiveSelf = isShown;
    }

    static void Write(Label label, string term) => DynamicLocalizedUILabel.On(label).SetTextFromTerm(term);

    void ResearchChanged(int researchID)
    {
        if (selectedRecipe?.RecipeType == RecipeType.RESEARCH)
            UpdateInfo(asked is not null && Research.IsComplete(selectedRecipe.ResearchID) ? asked : selectedRecipe);
    }

    void ResearchFinished()
    {
        researchTimerUI.SetTimeDelay(null);
        if (Object.IsActive && selectedRecipe is { RecipeType: RecipeType.RESEARCH } recipe && Research.ReadyToComplete(recipe.ResearchID)) UpdateInfo(recipe);
    }
}
