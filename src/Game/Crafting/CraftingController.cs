/*
 * Turns a recipe into its result. Craft checks that the work can begin, then hands the ingredients
 * and Make to Till.Pay, or passes Make to a purchase dialog when something is missing. Make gives
 * the result by recipe type and then tells the screen and the quests. Quests are counted
 * separately: AddCraftingQuest only collects them, and CalculateRequiredQuestQuantities must run
 * afterwards to build the counts, which CraftQuestItem lowers.
 */
namespace PexloGames;

/// <summary>
/// Crafts items: it takes the ingredients and gives the result, or offers to buy missing ingredients for gems. It also counts the
/// items that quests need.
/// </summary>
public sealed partial class CraftingController : Component
{
    public CraftingUI craftingUI = null!;
    public AudioClip? craftSound, researchSound;

    /// <summary>
    /// How many of a quest-only recipe are needed as parts of other recipes; it starts at 0 for one
    /// that only a quest asks for. The keys also tell which recipes the next recount has to take
    /// off the screen.
    /// </summary>
    readonly Dictionary<CraftingRecipe, int> questRecipeQuantities = [];
    readonly List<CraftQuest> progressQuests = [], dailyQuests = [];

    /// <summary>Raised with the recipe's ID when an item for a quest was crafted.</summary>
    public Signal<object?, IntIdEventArgs> OnQuestItemCrafted { get; } = new();

    /// <summary>
    /// Throws when read before CraftingData has been created, because its Instance is null until
    /// then.
    /// </summary>
    public CraftableContainer Craftables => CraftingData.Instance!.CraftingResourcesAndCraftables;
    public CraftingRecipeContainer Recipes => CraftingData.Instance!.Recipes;
    public ResearchContainer Research => CraftingData.Instance!.Research;
    public GatheringToolContainer Tools => CraftingData.Instance!.Tools;

    public void Craft(CraftingRecipe recipe, Action? additionalActionToPerform)
    {
        // GiveAgainFor is asked only when the work can begin but gold or ingredients are missing.
        // If it answers true, the payment goes ahead as usual.
        if (CheckIfCanCraft(recipe) || CanBegin(recipe) && TaskGoods.GiveAgainFor(recipe))
        {
            SoundManager.Instance?.PlayOnce(recipe.RecipeType == RecipeType.RESEARCH ? researchSound : craftSound, 1);
            Till.Pay(recipe.Ingredients, Make);
        }
        else if (CanBegin(recipe)) ShowNeedMoreCurrency(recipe, Make);

        void Make() => this.Make(recipe, additionalActionToPerform);
    }

    public bool CheckIfCanCraft(CraftingRecipe recipe) =>
        CanBegin(recipe) && CheckIfEnoughGoldToCraft(recipe) && CheckIfEnoughResources(recipe);

    /// <summary>
    /// Other recipe types pass, so CanBegin can put its three checks to any recipe.
    /// </summary>
    public bool CheckIfCanConstructHabitat(CraftingRecipe recipe) => recipe.RecipeType != RecipeType.HABITAT || HabitatManager.Instance.CanBuildHabitat();
    public bool CheckIfCanUpgradeHabitat(CraftingRecipe recipe) =>
        recipe.RecipeType != RecipeType.UPGRADE || HabitatManager.Instance.GetHabitatToUpgrade(recipe) is not null;
    public bool CheckIfCanStartResearch(CraftingRecipe recipe) => recipe.RecipeType != RecipeType.RESEARCH || Research.CanStart;
    /// <summary>
    /// A recipe without gold among its ingredients costs 0, so an empty purse is enough for it.
    /// </summary>
    public bool CheckIfEnoughGoldToCraft(CraftingRecipe recipe) => SupplyContainer.Instance.Gold.Amount >= recipe.GoldCost;
    public bool CheckIfEnoughResources(CraftingRecipe recipe) => Craftables.HasIngredientsNeeded(recipe.Ingredients);

    public void ShowIngredientRecipe(int recipeID) => craftingUI.ShowIngredientRecipe(Recipes.GetRecipe(recipeID));

    public void ClearDailyQuestRecipes()
    {
        if (dailyQuests.Count == 0) return;

        dailyQuests.Clear();
        CalculateRequiredQuestQuantities();
    }

    public void ClearProgressQuestRecipes()
    {
        if (progressQuests.Count == 0) return;

        progressQuests.Clear();
        CalculateRequiredQuestQuantities();
        craftingUI.ShowRecipePanelForCurrentTab();
    }

    /// <summary>With progressQuest the quest belongs to the story, otherwise to the daily quests.</summary>
    public void AddCraftingQuest(CraftQuest? quest, bool progressQuest)
    {
        // A finished quest is left out: at 3 of 3 there is nothing more to craft.
        if (quest is null || quest.Progress >= quest.requiredProgress) return;

        (progressQuest ? progressQuests : dailyQuests).Add(quest);
    }

    /// <summary>
    /// Rebuilds the counts from both quest lists instead of adjusting them, so repeated calls don't
    /// count a quest twice.
    /// </summary>
    public void CalculateRequiredQuestQuantities()
    {
        // Has to come before Clear, which forgets what was added to the screen.
        foreach (var recipe in questRecipeQuantities.Keys) craftingUI.RemoveRecipe(recipe.ID);
        questRecipeQuantities.Clear();
        // AddQuestRecipe fills in a quest only where there is none, so one from an earlier count
        // would otherwise stay.
        foreach (var recipe in Recipes.RecipeList) recipe.quest = null;
        // Story quests go first: if a daily quest asks for the same recipe, the recipe keeps the
        // story quest.
        foreach (var quest in progressQuests.Concat(dailyQuests)) AddQuestRecipe(quest.RecipeToCraft, quest.requiredProgress - quest.Progress, quest);
    }

    protected override void OnStarted()
    {
        Hear(Recipes.OnNewRecipeVisible, AddNewRecipeToList);
        Hear(Recipes.OnNewRecipeUnlocked, CheckIfRecipeSelected);
        craftingUI.Initialise(this);
        OversightModel.Instance?.StoryQuestController.SetCraftingController(this);
    }

    /// <summary>Checks before the payment whether the work can begin at all.</summary>
    bool CanBegin(CraftingRecipe recipe) => CheckIfCanConstructHabitat(recipe) && CheckIfCanStartResearch(recipe) && CheckIfCanUpgradeHabitat(recipe);

    void AddNewRecipeToList(object? sender, IntIdEventArgs recipe) => craftingUI.AddRecipe(recipe.ID, questRecipe: false, refreshTabs: true);

    void CheckIfRecipeSelected(object? sender, IntIdEventArgs recipe) => craftingUI.RefreshIfSelected(recipe.ID);

    /// <summary>
    /// Checks neither price nor place itself, so it may only run as the action that follows a
    /// payment.
    /// </summary>
    void Make(CraftingRecipe recipe, Action? additionalActionToPerform)
    {
        switch (recipe.RecipeType)
        {
            case RecipeType.ITEM:
                Craftables.AddAmount(recipe.Item, recipe.Quantity);
                ShowCraftbarInstance(recipe);
                break;
            case RecipeType.TOOL:
                Tools.CreateTool(recipe.ToolType, recipe.ToolTier);
                ShowCraftbarInstance(recipe);
                break;
            case RecipeType.RESEARCH: Research.StartResearch(recipe.ResearchID); break;
            case RecipeType.QUEST: CraftQuestItem(recipe); break;
            case RecipeType.HABITAT:
                BuildHabitat(recipe);
                craftingUI.UpdateHabitatLimitLabel(this, new(0));
                break;
            // An upgrade of anything else matches no case, and only the steps after the switch
            // run.
            case RecipeType.UPGRADE when recipe.UpgradedBuilding == UpgradeType.HABITAT:
                HabitatManager.Instance.Upgrade(recipe);
                break;
        }
        craftingUI.RefreshIfSelected(recipe.ID);
        // Not only quest recipes get here: AddQuestRecipe sets the quest on a recipe of any type.
        // The signal comes after the switch, when the result has already been given.
        if (recipe.quest is not null)
        {
            OnQuestItemCrafted.Raise(this, new(recipe.ID));
            craftingUI.LeadOnFrom(recipe);
        }
        additionalActionToPerform?.Invoke();
    }

    /// <summary>
    /// Builds on the place that the player has chosen, or on the first free one. If the base is not loaded, the building starts on his
    /// next visit.
    /// </summary>
    void BuildHabitat(CraftingRecipe recipe)
    {
        var manager = HabitatManager.Instance;
        // The chosen place counts only while its status is None. With nothing chosen the
        // comparison is false, and the manager looks for a free place.
        var chosen = manager.lastSelectedBuildableHabitatNode?.habitatNodeStatus == HabitatNodeStatus.None
            ? manager.lastSelectedBuildableHabitatNode : manager.GetFreeHabitatNode();
        if (chosen.Alive() is not { } node)
        {
            manager.BuildHabitat(recipe.HabitatClass);
            Tell.News("It'll be built at home", static () => !Game.IsPlayerAtHome);
            return;
        }
        node.BuildHabitat(recipe.HabitatClass);
        node.StartConstruction(recipe.MinutesToComplete);
        if (Needs.Peace.WhyNot() is null) PlayerScreen.Instance?.ShowFromAbove(node.Object);
    }

    void ShowNeedMoreCurrency(CraftingRecipe recipe, Action actionToPerform)
    {
        string bodyTerm = recipe.RecipeType switch
        {
            RecipeType.UPGRADE => "DialogueBody_NeedMoreSupplyForUpgrade",
            RecipeType.RESEARCH => "DialogueBody_NeedMoreSupplyForResearch",
            RecipeType.HABITAT => "DialogueBody_NeedMoreSupplyForHabitat",
            _ => "DialogueBody_NeedMoreSupplyForItem",
        };
        // The check is passed as a function, so it can be asked again later, when the habitat
        // limit or the running research may have changed.
        OversightModel.Instance.ShowNeedMoreCurrencyDialog(actionToPerform, null, null, 0, bodyTerm, resources: recipe.Ingredients, recipeID: recipe.ID,
            isStillPossible: () => CanBegin(recipe));
    }

    /// <summary>Adds the recipe, and those of its ingredients that also exist only for quests.</summary>
    void AddQuestRecipe(CraftingRecipe recipe, int quantityNeeded, QuestObjective? quest)
    {
        recipe.quest ??= quest; // a quest may ask for a part of what another one asks for
        // Recipes of other types only remember their quest; they are neither counted nor added to
        // the screen here.
        if (recipe.RecipeType != RecipeType.QUEST) return;

        if (!questRecipeQuantities.TryGetValue(recipe, out int before))
        {
            questRecipeQuantities.Add(recipe, quest is null ? quantityNeeded : 0); // the quest adds its own amount
            craftingUI.AddRecipe(recipe.ID, questRecipe: true, refreshTabs: true);
        }
        else if (quest is null) questRecipeQuantities[recipe] = before + quantityNeeded;

        foreach (var (supply, amount) in recipe.Ingredients)
        {
            // Skips gold, raw resources and parts that have no quest-only recipe, since those need
            // no entry of their own.
            if (supply is not CraftableItem { IsRawResource: false } item || Recipes.GetItemRecipe(item.Craftable) is not { RecipeType: RecipeType.QUEST } part)
                continue;

            // What the player owns is subtracted only while the part has no entry, so the same
            // stock isn't used twice. Owning 2, a first recipe that takes 3 adds 1, and a second
            // one that takes 3 adds all 3, which makes 4.
            int quantity = questRecipeQuantities.ContainsKey(part) ? amount : amount - item.Amount;
            // Null marks a part, whose quantity is counted, unlike that of a quest's own recipe.
            // Recipes must not need each other in a circle, or this would not end.
            if (quantity > 0) AddQuestRecipe(part, quantity, null);
        }
    }

    void CraftQuestItem(CraftingRecipe recipe)
    {
        // With 3 needed and 1 made, 2 are left. A recipe without an entry counts as 0 and goes
        // below zero.
        int left = questRecipeQuantities.GetValueOrDefault(recipe) - recipe.Quantity;
        // Without this check, the assignment would add an entry for a recipe that was never
        // counted.
        if (questRecipeQuantities.ContainsKey(recipe)) questRecipeQuantities[recipe] = left;
        if (!Craftables.AddAmount(recipe.Item, recipe.Quantity)) Debug.LogError("Could not get the quest item from the craftableItem dictionary!!!!!!");
        // The recipe stays listed while other recipes need it as a part or its own quest is
        // unfinished; both must be over before it goes.
        if (left > 0 || recipe.quest is { } quest && quest.Progress < quest.requiredProgress) return;

        craftingUI.RemoveRecipe(recipe.ID);
        questRecipeQuantities.Remove(recipe);
    }
}
