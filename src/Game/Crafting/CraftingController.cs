namespace PexloGames;

/// <summary>Makes what the player orders.</summary>
[Unfinished("nothing is made")]
public sealed class CraftingController : Component
{
    /// <summary>With the recipe, when a quest had asked for it.</summary>
    public event EventHandler<IntIdEventArgs>? OnQuestItemCrafted { add { } remove { } }

    public void AddCraftingQuest(CraftQuest quest, bool progressQuest) { }
    public void CalculateRequiredQuestQuantities() { }
    public void ClearProgressQuestRecipes() { }
    public void ClearDailyQuestRecipes() { }
    public void ShowIngredientRecipe(int recipeID) { }
}
