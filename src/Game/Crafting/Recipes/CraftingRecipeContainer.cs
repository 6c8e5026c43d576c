/*
 * Keeps one list of everything the player can make or research, and makes its entries visible and
 * unlocked as progress is made. Initialise joins the normal recipes with those for research, gives
 * each its ID, tells research what it leads to and checks all states once. From then on earned
 * resources, finished research and new ranks lead to UpdateRecipeUnlockStates, which raises a
 * signal for each change. The signals and rewards carry IDs, so the order of the list must stay as
 * it is between two calls of Initialise.
 */
namespace PexloGames;

/// <summary>All recipes of the game. After every progress of the player it checks which ones become visible and unlocked.</summary>
public sealed class CraftingRecipeContainer : DataAsset
{
    /// <summary>All recipes except research and upgrades.</summary>
    public CraftingRecipe[] recipes = [];

    CraftableContainer? inventory;
    ResearchContainer? research;

    public Signal<object?, IntIdEventArgs> OnNewRecipeVisible { get; } = new();
    public Signal<object?, IntIdEventArgs> OnNewRecipeUnlocked { get; } = new();

    /// <summary>A recipe's ID is its index here.</summary>
    public List<CraftingRecipe> RecipeList { get; } = [];

    /// <summary>
    /// The research container has to be initialised before this. It finds a research only through
    /// its completion states, and while these are empty the rewards told to it here are dropped.
    /// </summary>
    public void Initialise(CraftableContainer craftables, ResearchContainer research, GatheringToolContainer tools)
    {
        inventory = craftables;
        this.research = research;

        RecipeList.Clear();
        RecipeList.AddRange(recipes);
        RecipeList.AddRange(research.ResearchRecipes);
        foreach (var tool in recipes.Where(recipe => recipe.RecipeType == RecipeType.TOOL)) tools.SetToolName(tool.ToolType, tool.ToolTier, tool.AssetName);

        // All recipes need their IDs before research can refer to them.
        for (int id = 0; id < RecipeList.Count; id++) RecipeList[id].Reset(id);
        // Reset also clears the rewards of a research, so telling them inside the loop above would
        // lose those of research that comes later in the list.
        foreach (var recipe in RecipeList) TellResearch(recipe);

        UpdateRecipeUnlockStates();
        Hear(inventory.OnNewResourceEarned, UpdateRecipeUnlockStates);
        Hear(research.OnResearchCompleted, ResearchCompleted);
        Hear(OversightModel.Instance?.PlayerXpBank.PlayerLevelChanged, PlayerLevelledUp);
    }

    public CraftingRecipe? GetRecipe(int recipeID) => recipeID >= 0 && recipeID < RecipeList.Count ? RecipeList[recipeID] : null;

    public CraftingRecipe? GetItemRecipe(CraftingResourcesAndCraftableKeys craftable) =>
        RecipeList.Find(recipe => recipe.Item == craftable && recipe.RecipeType is RecipeType.ITEM or RecipeType.QUEST);

    public CraftingRecipe? GetHabitatRecipe(HabitatClass habitatClass) =>
        RecipeList.Find(recipe => recipe.HabitatClass == habitatClass && recipe.RecipeType == RecipeType.HABITAT);

    /// <summary>The recipe's own picture, or that of its result, or that of the first recipe that the research unlocks.</summary>
    public string GetRecipeSpriteName(CraftingRecipe recipe)
    {
        if (!recipe.NoSpriteName) return recipe.spriteName;
        if (recipe.RecipeType is RecipeType.ITEM or RecipeType.QUEST) return inventory?.GetItem(recipe.Item)?.SpriteName ?? "";
        if (recipe.RecipeType != RecipeType.RESEARCH) return "";

        // A rewarded research counts only if it has a picture of its own, which keeps the search
        // from running on through chains of research. An empty name moves on to the next reward.
        return recipe.ResearchRewards.Select(GetRecipe).OfType<CraftingRecipe>()
            .Where(reward => reward.RecipeType != RecipeType.RESEARCH || !reward.NoSpriteName)
            .Select(GetRecipeSpriteName).FirstOrDefault(sprite => sprite != "", "");
    }

    public void AddRecipe(CraftingRecipe recipe)
    {
        if (RecipeList.Contains(recipe)) return;

        // The count before adding is the index the recipe is about to get: with 40 recipes in the
        // list, the new one gets ID 40.
        recipe.Reset(RecipeList.Count);
        RecipeList.Add(recipe);
        TellResearch(recipe);
    }

    public void UpdateRecipeUnlockStates()
    {
        // By index, because a listener may add recipes.
        for (int id = 0; id < RecipeList.Count; id++)
        {
            var recipe = RecipeList[id];
            // Unlocking comes first because Unlock also shows the recipe, so the next check finds
            // it visible and the signal is not raised twice. A recipe unlocked in an earlier run
            // is hidden after Reset and needs only the second check.
            if (!recipe.Unlocked) CheckForUnlock(recipe);
            if (!recipe.Visible) CheckForShow(recipe);
        }
    }

    public void CheckForUnlock(CraftingRecipe recipe)
    {
        if (recipe.UnlockedFromStart || recipe.unlockRequirements.CheckIfRequirementsMet()) Unlock(recipe);
    }

    /// <summary>Unlocks a recipe and raises the event if it was locked.</summary>
    public void Unlock(CraftingRecipe recipe)
    {
        if (recipe.Unlocked) return;

        recipe.Unlock();
        OnNewRecipeUnlocked.Raise(this, new(recipe.ID));
        if (!recipe.Visible) CheckForShow(recipe);
    }

    /// <summary>
    /// Callers check Visible first, because the signal is raised here even for a recipe that is
    /// already shown. An unlocked recipe is shown whatever its visibility requirements say.
    /// </summary>
    public void CheckForShow(CraftingRecipe recipe)
    {
        if (!recipe.VisibleFromStart && !recipe.Unlocked && !recipe.VisibilityRequirements.CheckIfRequirementsMet()) return;

        recipe.Show();
        OnNewRecipeVisible.Raise(this, new(recipe.ID));
    }

    void ResearchCompleted(int researchID) => UpdateRecipeUnlockStates();

    void PlayerLevelledUp(object? sender, IntIdEventArgs rank) => UpdateRecipeUnlockStates();

    void TellResearch(CraftingRecipe recipe)
    {
        if (!recipe.VisibleFromStart) TellResearch(recipe, recipe.VisibilityRequirements);
        if (!recipe.UnlockedFromStart) TellResearch(recipe, recipe.unlockRequirements);
    }

    /// <summary>
    /// Reset may have merged the visibility requirements into the unlock requirements, so the same
    /// pair can arrive twice; the research keeps it once.
    /// </summary>
    void TellResearch(CraftingRecipe recipe, RecipeRequirements needed)
    {
        if (!needed.HasResearchPrerequisite) return;

        foreach (var before in needed.researchPrerequisites) research!.AddResearchReward(before.ResearchID, recipe.ID);
    }
}
