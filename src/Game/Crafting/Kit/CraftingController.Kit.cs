namespace PexloGames;

public partial class CraftingController
{
    /// <summary>The number still needed of each item that exists only for quests.</summary>
    public IReadOnlyDictionary<CraftingRecipe, int> QuestRecipeQuantities => questRecipeQuantities;
}
