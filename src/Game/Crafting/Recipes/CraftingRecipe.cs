namespace PexloGames;

/// <summary>
/// A recipe for an item, a tool, a habitat, an upgrade or research. It becomes visible first and is unlocked later; an unlocked recipe
/// stays unlocked.
/// </summary>
public sealed partial class CraftingRecipe : DataAsset
{
    const string UNLOCKED_SUFFIX = "_Unlocked";

    /// <summary>If it is empty, the picture of the result is used.</summary>
    public string spriteName = "";
    public RecipeType recipeType;
    public RecipeCategory recipeCategory = RecipeCategory.NULL;

    /// <summary>The result and its amount.</summary>
    public CraftingResourcesAndCraftableKeys item;
    public int quantity = 1;
    public int itemTier;

    public ToolType toolType;
    public int toolTier;
    public HabitatClass habitatClass;
    public UpgradeType upgradedBuilding;
    public int upgradeLevel;
    public int researchID;

    public SupplyRequirementsDictionary ingredients = new();

    /// <summary>The time for research and building.</summary>
    public float minutesToComplete;

    public bool visibleFromStart, unlockedFromStart;
    public RecipeRequirements VisibilityRequirements = new(), unlockRequirements = new();

    readonly List<int> researchRewards = [];

    /// <summary>The index in the list of all recipes.</summary>
    public int ID { get; private set; }

    /// <summary>The open objective that needs it.</summary>
    public QuestObjective? quest { get; set; }

    public bool Visible { get; private set; }
    public RecipeType RecipeType => recipeType;
    public RecipeCategory RecipeCategory => recipeCategory;
    public CraftingResourcesAndCraftableKeys Item => item;
    public int Quantity => Math.Max(quantity, 1);
    public int ItemTier => itemTier;
    public ToolType ToolType => toolType;
    public int ToolTier => toolTier;
    public HabitatClass HabitatClass => habitatClass;
    public UpgradeType UpgradedBuilding => upgradedBuilding;
    public int ResearchID => researchID;
    public SupplyRequirementsDictionary Ingredients => ingredients;
    public float MinutesToComplete => minutesToComplete;
    public bool VisibleFromStart => visibleFromStart;
    public bool UnlockedFromStart => unlockedFromStart;
    public bool NoSpriteName => spriteName == "";
    public string SpriteName => NoSpriteName ? CraftingData.Instance?.Recipes.GetRecipeSpriteName(this) ?? "" : spriteName;
    public int GoldCost => SupplyContainer.Instance is { } purse ? ingredients.GetValueOrDefault(purse.Gold) : 0;

    /// <summary>The IDs of recipes that this research makes visible or unlocks.</summary>
    public IReadOnlyList<int> ResearchRewards => researchRewards;

    public bool Unlocked => Preferences.Protected.GetBool(UnlockedKey);

    /// <summary>What the player has yet to research before the recipe is unlocked.</summary>
    public List<CraftingRecipe> MissingResearch => unlockRequirements.HasResearchPrerequisite && CraftingData.Instance is { Research: var research }
        ? unlockRequirements.researchPrerequisites.FindAll(before => !research.IsComplete(before.ResearchID)) : [];

    /// <summary>The research with which the way to this recipe begins: the first missing one that the player can see. Null if none is missing.</summary>
    public CraftingRecipe? FirstStep => MissingResearch is not [var first, ..] ? null : first.Visible ? first : first.FirstStep;

    /// <summary>False if he would have to reach a higher rank first, or to wait for the data that its research takes.</summary>
    public bool IsWithinReach => Unlocked ? RecipeType != RecipeType.RESEARCH || IsResearchPaid || Till.Missing(ingredients).Keys.All(QuestController.GrowsSomewhere)
        : unlockRequirements.IsRankReached && MissingResearch is { Count: > 0 } before && before.TrueForAll(static research => research.IsWithinReach);

    bool IsResearchPaid => CraftingData.Instance?.Research.CurrentlyResearching(researchID) == true;

    string UnlockedKey => field ??= AssetName + UNLOCKED_SUFFIX;

    public void Unlock() => Preferences.Protected.SetBool(UnlockedKey, true);

    /// <summary>Unlocks the recipe together with all research that it needs.</summary>
    public void UnlockIncludingPrereqs()
    {
        if (CraftingData.Instance is { } crafting) crafting.Recipes.Unlock(this);
        else Unlock();
        foreach (var research in unlockRequirements.researchPrerequisites)
        {
            CraftingData.Instance?.Research.CompleteResearch(research.ResearchID);
            research.UnlockIncludingPrereqs();
        }
    }

    public void Show() => Visible = true;

    public void AddResearchReward(int recipeID)
    {
        if (!researchRewards.Contains(recipeID)) researchRewards.Add(recipeID);
    }

    /// <summary>Prepares it for a new list. A recipe can only be unlocked if it can be visible, so it takes over those requirements.</summary>
    internal void Reset(int recipeID)
    {
        ID = recipeID;
        Visible = false;
        researchRewards.Clear();
        if (!unlockedFromStart && !visibleFromStart) unlockRequirements.AddRequirements(VisibilityRequirements);
    }
}
