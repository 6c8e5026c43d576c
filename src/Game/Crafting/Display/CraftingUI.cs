using System.Collections.Frozen;
using System.Globalization;

namespace PexloGames;

/// <summary>
/// The crafting page: a tab for each category with the cards of its recipes, and the details of the selected one. Other pages can open
/// a single recipe as a popup.
/// </summary>
public sealed partial class CraftingUI : UIParent
{
    const int firstOpenedByNumber = 1;
    const float refreshAfterRemoval = 0.1f, secondsToSeeWhatWasMade = 1.2f;

    public CraftingRecipeInfoParent craftingRecipeInfoParent = null!;
    public TabSwitcher tabSwitcher = null!;

    /// <summary>The cards of each tab.</summary>
    public Grid[] tabContentGrid = [];
    public Grid tabButtonsGrid = null!;
    public Template craftablePanelPrefab = null!;

    /// <summary>The tabs with few recipes, and the larger card for which they have room.</summary>
    public Grid[] roomyGrids = [];
    public Template largePanelPrefab = null!;

    /// <summary>The number of habitats that the player has.</summary>
    public Label habitatLimitLabel = null!;

    readonly List<RecipePanel> craftablePanels = [];

    CraftingRecipe? selectedRecipe;
    int selectedTab;

    /// <summary>The recipe from which the player was led to research, and that research.</summary>
    (CraftingRecipe From, CraftingRecipe To)? errand;

    /// <summary>True if the page opens for a certain recipe or tab.</summary>
    bool isAskedFor;

    /// <summary>The card that research has brought while the page was closed.</summary>
    RecipePanel? learnt { get => field.Alive(); set; }

    /// <summary>The tab of each category. Items for quests are listed with the tools.</summary>
    public static IReadOnlyDictionary<RecipeCategory, int> Tabs { get; } = new Dictionary<RecipeCategory, int>
    {
        [RecipeCategory.TAMING_ITEM] = 0, [RecipeCategory.MEDICINE] = 1, [RecipeCategory.SADDLE] = 2, [RecipeCategory.HABITAT] = 3, [RecipeCategory.TOOLS] = 4,
    }.ToFrozenDictionary();

    public CraftingController CraftingController { get; private set; } = null!;

    RecipePanel? selectedPanel { get => field.Alive(); set; }

    /// <summary>The recipe that the page shows.</summary>
    public CraftingRecipe? SelectedRecipe => selectedRecipe;
    public int SelectedTab => selectedTab;

    /// <summary>The card of the recipe that the story needs now: for the present task, or else for another open one.</summary>
    RecipePanel? Wanted => OversightModel.Instance?.StoryQuestController.QuestsModel is { } story
        ? CardFor(story.PresentQuest) ?? story.GetCurrentUncompletedQuests().Select(CardFor).FirstOrDefault(static card => card is not null) : null;

    /// <summary>The card of the research that waits to be completed.</summary>
    RecipePanel? Ready => Research.GetRecipe(Research.ReadyResearchID()) is { ID: var ready } ? GetRecipePanel(ready) : null;

    static CraftingRecipeContainer Recipes => CraftingData.Instance!.Recipes;
    static ResearchContainer Research => CraftingData.Instance!.Research;

    public void Initialise(CraftingController controller)
    {
        CraftingController = controller;
        Hear(tabSwitcher.TabSwitched, SetTab);
        craftingRecipeInfoParent.Initialise(this, controller);
        controller.craftbarParent = craftingRecipeInfoParent.infoParent;
        PopulateLists();
        UpdateHabitatLimitLabel(this, new(0));
        Hear(OversightModel.Instance.PlayerXpBank.PlayerLevelChanged, UpdateHabitatLimitLabel);
        DeselectRecipe();
        Hear(Research.OnResearchStarted, SetResearchTimerToPanel);
        Hear(Research.OnResearchCompleted, RemoveResearchPanel);
        Hear(Recipes.OnNewRecipeUnlocked, Recipes_OnNewRecipeUnlocked);
    }

    public void PopulateLists()
    {
        foreach (var panel in craftablePanels) Objects.Destroy(panel.Object);
        craftablePanels.Clear();
        foreach (var recipe in Recipes.RecipeList) AddRecipe(recipe.ID, questRecipe: false, refreshTabs: false);
        RefreshTabs();
    }

    public bool ShouldShowRecipe(int recipeID) => Recipes.GetRecipe(recipeID) is { Visible: true } recipe && recipe.RecipeType switch
    {
        RecipeType.ITEM or RecipeType.HABITAT or RecipeType.TOOL => true,
        RecipeType.RESEARCH => !Research.IsComplete(recipe.ResearchID),
        _ => false,
    };

    /// <summary>Adds the card of a recipe. Except for those of quests, only visible recipes are added.</summary>
    public void AddRecipe(int recipeID, bool questRecipe, bool refreshTabs)
    {
        if (!questRecipe && !ShouldShowRecipe(recipeID) || Recipes.GetRecipe(recipeID) is not { } recipe || GetRecipePanel(recipeID) is not null) return;
        if (!Tabs.TryGetValue(questRecipe ? RecipeCategory.TOOLS : recipe.RecipeCategory, out int tab)) return;

        var grid = tabContentGrid[tab];
        var panel = Interface.AddChild(grid.Object, roomyGrids.Contains(grid) ? largePanelPrefab : craftablePanelPrefab).Get<RecipePanel>()!;
        panel.InitialisePanel(this, recipe, tab);
        panel.DeselectPanel();
        craftablePanels.Add(panel);
        if (refreshTabs) RefreshTabs();
    }

    public void RemoveRecipe(int recipeID)
    {
        if (GetRecipePanel(recipeID) is { } panel)
        {
            Objects.Destroy(panel.Object);
            craftablePanels.Remove(panel);
        }
        if (selectedRecipe?.ID == recipeID) DeselectRecipe();
        After(Wait.RealSeconds(refreshAfterRemoval), RefreshTabs);
    }

    /// <summary>Hides tabs without recipes.</summary>
    public void RefreshTabs()
    {
        for (int tab = 0; tab < tabContentGrid.Length; tab++)
        {
            var grid = tabContentGrid[tab];
            tabSwitcher.tabs[tab].tabButton.Object.ActiveSelf = grid.Object.Children.Count > 0;
            grid.Order = static (one, other) => one.Get<RecipePanel>()!.Place.CompareTo(other.Get<RecipePanel>()!.Place);
            grid.Reposition();
        }
        tabButtonsGrid.Reposition();
        if (!tabSwitcher.tabs[selectedTab].tabButton.Object.ActiveSelf) tabSwitcher.TryChangeTab(Tabs[RecipeCategory.HABITAT]);
    }

    public void SetTab(RecipeCategory tabCategory, bool showViewIfHidden)
    {
        if (!Tabs.TryGetValue(tabCategory, out int tab)) return;

        tabSwitcher.TryChangeTab(tab);
        if (showViewIfHidden && !Showing) OpenAsAsked();
    }

    public void SetTab(int tabNum)
    {
        selectedTab = tabNum;
        habitatLimitLabel.Object.ActiveSelf = tabNum == Tabs[RecipeCategory.HABITAT];
        if (habitatLimitLabel.Object.ActiveSelf) UpdateHabitatLimitLabel(this, new(0));
        if (selectedPanel is { } panel && panel.TabNum != tabNum) DeselectRecipe();
        if (selectedPanel is not null) return;

        if (Wanted.Alive() is { } wanted && wanted.TabNum == tabNum) SelectRecipe(wanted.RecipeID, wanted);
        else ShowRecipePanelForTab(tabNum);
    }

    /// <summary>Selects the first unlocked recipe of the tab.</summary>
    public void ShowRecipePanelForTab(int tabNum)
    {
        if (craftablePanels.Find(panel => panel.TabNum == tabNum && panel.Unlocked) is { } first) SelectRecipe(first.RecipeID, first);
    }

    /// <summary>Selects a recipe unless the player has selected one already. Whoever has just made the last piece of something chooses himself.</summary>
    public void ShowRecipePanelForCurrentTab()
    {
        if (Showing && selectedPanel is null && !craftingRecipeInfoParent.IsStillPressing) ShowRecipePanelForTab(selectedTab);
    }

    /// <summary>Selects a recipe and opens the page if necessary. Without a panel, the recipe's own card is used.</summary>
    public void SelectRecipe(int recipeID, RecipePanel? panel)
    {
        selectedRecipe = Recipes.GetRecipe(recipeID) is { Visible: true } recipe ? recipe : null;
        selectedPanel?.DeselectPanel();
        selectedPanel = panel ?? (selectedRecipe is null ? null : GetRecipePanel(recipeID));
        if (selectedPanel is { } chosen)
        {
            if (chosen.TabNum != selectedTab) tabSwitcher.TryChangeTab(chosen.TabNum);
            chosen.SelectPanel();
        }
        craftingRecipeInfoParent.UpdateInfo(selectedRecipe);
        if (recipeID >= firstOpenedByNumber && !Showing) OpenAsAsked();
    }

    public void DeselectRecipe()
    {
        selectedRecipe = null;
        selectedPanel?.DeselectPanel();
        selectedPanel = null;
        craftingRecipeInfoParent.UpdateInfo(null);
    }

    public RecipePanel? GetRecipePanel(int recipeID) => craftablePanels.Find(panel => panel.RecipeID == recipeID);

    public void RefreshIfSelected(int recipeID)
    {
        if (selectedRecipe?.ID == recipeID) craftingRecipeInfoParent.UpdateInfo(selectedRecipe);
    }

    public void UpdateHabitatLimitLabel(object? sender, IntIdEventArgs change)
    {
        if (HabitatManager.Instance is not { } habitats) return;

        DynamicLocalizedUILabel.On(habitatLimitLabel).SetTextFromTerm([
            new() { name = "CURRENT", value = habitats.GetNumberOfHabitats().ToString(CultureInfo.InvariantCulture) },
            new() { name = "MAX", value = habitats.numBuildableHabitatNodes.ToString(CultureInfo.InvariantCulture) }], "HabitatLimit");
        if (selectedRecipe?.RecipeType == RecipeType.HABITAT) craftingRecipeInfoParent.UpdateInfo(selectedRecipe);
    }

    /// <summary>Goes on to what the story needs next, unless the player has chosen something else meanwhile.</summary>
    public void LeadOnFrom(CraftingRecipe made) => After(Wait.RealSeconds(secondsToSeeWhatWasMade), () =>
    {
        if (Showing && selectedRecipe == made && Wanted.Alive() is { } next) SelectRecipe(next.RecipeID, next);
    });

    /// <summary>Crafts the selected recipe.</summary>
    public void Craft()
    {
        if (selectedRecipe is { } recipe) Craft(recipe, null);
    }

    /// <summary>Research that is ready is finished instead of started.</summary>
    public void Craft(CraftingRecipe recipe, Action? afterwards)
    {
        if (recipe.RecipeType == RecipeType.RESEARCH && Research.ReadyToComplete(recipe.ResearchID))
        {
            SoundManager.Instance?.PlayRankUp();
            Research.CompleteResearch(recipe.ResearchID);
            afterwards?.Invoke();
        }
        else CraftingController.Craft(recipe, afterwards);
    }

    public void ShowIngredientRecipe(CraftingRecipe? recipe)
    {
        if (recipe is null || GetRecipePanel(recipe.ID) is not { } panel) return;

        SelectRecipe(recipe.ID, panel);
        if (recipe.ID < firstOpenedByNumber) SetTab(recipe.RecipeCategory, showViewIfHidden: true);
    }

    /// <summary>Shows the research that has to be done before the selected recipe. When it is completed, the page returns to that one.</summary>
    public void LeadTo(CraftingRecipe research)
    {
        if (selectedRecipe is { } from) errand = (from, research);
        ShowIngredientRecipe(research);
    }

    /// <summary>
    /// Opens a popup with the recipe, or with the research that unlocks it. Returns null if neither is visible, and in matches, where nobody crafts.
    /// </summary>
    public CraftingRecipeInfoParent? ShowUIIfRecipeVisible(int recipeID, Action? onCraftCallback, Action? onCloseCallback)
    {
        if (Needs.Story.RefusePlayer() || Recipes.GetRecipe(recipeID) is not { } recipe) return null;
        if (recipe.Unlocked) return ShowRecipePopupDialog(recipeID, onCraftCallback, onCloseCallback);

        foreach (var research in recipe.VisibilityRequirements.researchPrerequisites)
        {
            if (Research.IsComplete(research.ResearchID)) continue;
            if (research.Visible) return ShowRecipePopupDialog(research.ID, onCraftCallback, onCloseCallback);

            Debug.Log($"Incomplete prerequisite is not visible: {research.AssetName}");
        }
        Tell.Player("You need more research to make this");
        return null;
    }

    public CraftingRecipeInfoParent? ShowRecipePopupDialog(int recipeID, Action? onCraftCallback, Action? onCloseCallback)
    {
        if (Recipes.GetRecipe(recipeID) is not { } recipe || UIFramework.Instance is not { } framework) return null;
        if (framework.SpawnDialogPopup(framework.craftItemPopup) is not { } popup
            || popup.Object.GetBelow<CraftingRecipeInfoParent>(alsoInactive: true) is not { } info)
            return null;

        Hear(popup.Closed, onCloseCallback);
        info.Initialise(this, CraftingController, recipe, () =>
        {
            popup.Hide();
            onCraftCallback?.Invoke();
        });
        return info;
    }

    /// <summary>
    /// Selects what was asked for, or else research that waits to be completed, or else the recipe that the story needs, or else what was
    /// learnt meanwhile, or else the last selected one.
    /// </summary>
    public override void ShowChildren()
    {
        base.ShowChildren();
        if (!isAskedFor && (Ready.Alive() ?? Wanted.Alive() ?? learnt) is { } first) SelectRecipe(first.RecipeID, first);
        isAskedFor = false;
        learnt = null;
        After(Wait.Until(() => !Showing || tabSwitcher.Object.IsActive), () => // it comes in a little later
        {
            if (Showing) tabSwitcher.ChangeTab(selectedTab); // or the page would open again under whoever has left it at once
        });
    }

    public override void HideChildren()
    {
        base.HideChildren();
        errand = null;
    }

    void OpenAsAsked()
    {
        if (mainUI is not { } ui || ui.Refuses(ViewNames.Crafting)) return;

        isAskedFor = true;
        ui.ChangeView(ViewNames.Crafting);
    }

    void SetResearchTimerToPanel(int researchID)
    {
        if (Research.GetRecipe(researchID) is { } recipe && GetRecipePanel(recipe.ID) is { } panel && Research.GetResearchTimeDelay(researchID) is { } delay)
            panel.SetTimeDelay(delay);
    }

    /// <summary>Removes the card. The recipe that the research has unlocked is selected instead, and then the one that had to wait for it.</summary>
    void RemoveResearchPanel(int researchID)
    {
        if (Research.GetRecipe(researchID) is not { } recipe) return;

        if (!Showing) learnt = RewardOf(recipe);
        else if (selectedRecipe == recipe && RewardOf(recipe) is { } card) SelectRecipe(card.RecipeID, card);
        RemoveRecipe(recipe.ID);
        if (errand is not { } done || done.To != recipe) return;

        errand = null;
        var reward = selectedRecipe;
        After(Wait.RealSeconds(secondsToSeeWhatWasMade), () =>
        {
            if (Showing && selectedRecipe == reward) ShowIngredientRecipe(done.From);
        });
    }

    /// <summary>Updates the card and moves it to the unlocked ones.</summary>
    void Recipes_OnNewRecipeUnlocked(object? sender, IntIdEventArgs recipe)
    {
        if (GetRecipePanel(recipe.ID) is not { } panel) return;

        panel.RefreshPanel();
        RefreshTabs();
    }

    /// <summary>Of all that the research has brought, what the story asks for first, or else the first that can be made.</summary>
    RecipePanel? RewardOf(CraftingRecipe research)
    {
        CraftingRecipe[] rewards = [.. research.ResearchRewards.Select(Recipes.GetRecipe).OfType<CraftingRecipe>().Where(reward => GetRecipePanel(reward.ID) is not null)];
        if (rewards.Any(static reward => reward.Unlocked)) rewards = [.. rewards.Where(static reward => reward.Unlocked)];
        var first = OversightModel.Instance?.StoryQuestController.FirstToMake(rewards) ?? rewards.FirstOrDefault();
        return first is null ? null : GetRecipePanel(first.ID);
    }

    RecipePanel? CardFor(QuestObjective? quest) => quest switch
    {
        CraftQuest { RecipeToCraft.ID: var made } => GetRecipePanel(made),
        ResearchQuest { RecipeToResearch.ID: var studied } => GetRecipePanel(studied),
        _ => null,
    };
}
