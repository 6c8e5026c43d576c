namespace PexloGames;

/// <summary>All recipes of the game. Whenever the player gets further, it looks which of them he sees and can make from now on.</summary>
public sealed class CraftingRecipeContainer : DataAsset
{
    /// <summary>All but research and upgrades. Quests of the day are saved by the place in this list: add new ones at the end.</summary>
    public CraftingRecipe[] recipes = [];

    CraftableContainer? inventory;
    ResearchContainer? research;
    PlayerXpBank? ranks;

    public event EventHandler<IntIdEventArgs>? OnNewRecipeVisible, OnNewRecipeUnlocked;

    /// <summary>A recipe's ID is its place.</summary>
    public List<CraftingRecipe> RecipeList { get; } = [];

    public void Initialise(CraftableContainer craftables, ResearchContainer research, GatheringToolContainer tools)
    {
        StopListening();
        (inventory, this.research, ranks) = (craftables, research, OversightModel.Instance?.PlayerXpBank);

        RecipeList.Clear();
        RecipeList.AddRange(recipes);
        RecipeList.AddRange(research.ResearchRecipes);
        foreach (var tool in recipes.Where(recipe => recipe.RecipeType == RecipeType.TOOL)) tools.SetToolName(tool.ToolType, tool.ToolTier, tool.AssetName);

        // First all of them get their places. Research then learns what it leads to.
        for (int id = 0; id < RecipeList.Count; id++) RecipeList[id].Reset(id);
        foreach (var recipe in RecipeList) TellResearch(recipe);

        UpdateRecipeUnlockStates();
        inventory.OnNewResourceEarned += UpdateRecipeUnlockStates;
        research.OnResearchCompleted += ResearchCompleted;
        if (ranks is not null) ranks.PlayerLevelChanged += PlayerLevelledUp;
    }

    public CraftingRecipe? GetRecipe(int recipeID) => recipeID >= 0 && recipeID < RecipeList.Count ? RecipeList[recipeID] : null;

    public CraftingRecipe? GetItemRecipe(CraftingResourcesAndCraftableKeys craftable) =>
        RecipeList.Find(recipe => recipe.Item == craftable && recipe.RecipeType is RecipeType.ITEM or RecipeType.QUEST);

    public CraftingRecipe? GetHabitatRecipe(HabitatClass habitatClass) =>
        RecipeList.Find(recipe => recipe.HabitatClass == habitatClass && recipe.RecipeType == RecipeType.HABITAT);

    /// <summary>Its own picture, else that of what is made, else that of the first thing to which the research leads.</summary>
    public string GetRecipeSpriteName(CraftingRecipe recipe)
    {
        if (!recipe.NoSpriteName) return recipe.spriteName;
        if (recipe.RecipeType is RecipeType.ITEM or RecipeType.QUEST) return inventory?.GetItem(recipe.Item)?.SpriteName ?? "";
        if (recipe.RecipeType != RecipeType.RESEARCH) return "";

        return recipe.ResearchRewards.Select(GetRecipe).OfType<CraftingRecipe>()
            .Where(reward => reward.RecipeType != RecipeType.RESEARCH || !reward.NoSpriteName)
            .Select(GetRecipeSpriteName).FirstOrDefault(sprite => sprite != "", "");
    }

    public void AddRecipe(CraftingRecipe recipe)
    {
        if (RecipeList.Contains(recipe)) return;

        recipe.Reset(RecipeList.Count);
        RecipeList.Add(recipe);
        TellResearch(recipe);
    }

    public void UpdateRecipeUnlockStates()
    {
        // Whoever listens may make further recipes known.
        for (int id = 0; id < RecipeList.Count; id++)
        {
            var recipe = RecipeList[id];
            if (!recipe.Unlocked) CheckForUnlock(recipe);
            if (!recipe.Visible) CheckForShow(recipe);
        }
    }

    public void CheckForUnlock(CraftingRecipe recipe)
    {
        if (recipe.UnlockedFromStart || recipe.unlockRequirements.CheckIfRequirementsMet()) Unlock(recipe);
    }

    /// <summary>Whoever shows it hears of it, the first time.</summary>
    public void Unlock(CraftingRecipe recipe)
    {
        if (recipe.Unlocked) return;

        recipe.Unlock();
        OnNewRecipeUnlocked?.Invoke(this, new(recipe.ID));
        if (!recipe.Visible) CheckForShow(recipe);
    }

    public void CheckForShow(CraftingRecipe recipe)
    {
        if (!recipe.VisibleFromStart && !recipe.Unlocked && !recipe.VisibilityRequirements.CheckIfRequirementsMet()) return;

        recipe.Show();
        OnNewRecipeVisible?.Invoke(this, new(recipe.ID));
    }

    protected override void OnUnloaded() => StopListening();

    void ResearchCompleted(int researchID) => UpdateRecipeUnlockStates();

    void PlayerLevelledUp(object? sender, IntIdEventArgs rank) => UpdateRecipeUnlockStates();

    void StopListening()
    {
        if (inventory is not null) inventory.OnNewResourceEarned -= UpdateRecipeUnlockStates;
        if (research is not null) research.OnResearchCompleted -= ResearchCompleted;
        if (ranks is not null) ranks.PlayerLevelChanged -= PlayerLevelledUp;
    }

    void TellResearch(CraftingRecipe recipe)
    {
        if (!recipe.VisibleFromStart) TellResearch(recipe, recipe.VisibilityRequirements);
        if (!recipe.UnlockedFromStart) TellResearch(recipe, recipe.unlockRequirements);
    }

    void TellResearch(CraftingRecipe recipe, RecipeRequirements needed)
    {
        if (!needed.HasResearchPrerequisite) return;

        foreach (var before in needed.researchPrerequisites) research!.AddResearchReward(before.ResearchID, recipe.ID);
    }
}
