/*
 * Fixes which tab number, 0 to 4, belongs to which recipe category, in one table that all
 * instances of the screen share.
 */
using System.Collections.Frozen;

namespace PexloGames;

/// <summary>The crafting screen.</summary>
[Unfinished("it shows nothing yet")]
public sealed class CraftingUI : UIParent
{
    public CraftingRecipeInfoParent craftingRecipeInfoParent = null!;
    public TabSwitcher tabSwitcher = null!;

    /// <summary>
    /// Built once and then frozen, so nobody can add or move a tab while the game runs. MEDICINE
    /// gives 1, for example. The indexer throws for a category that is not listed, so use
    /// TryGetValue where that can happen.
    /// </summary>
    public static IReadOnlyDictionary<RecipeCategory, int> Tabs { get; } = new Dictionary<RecipeCategory, int>
    {
        [RecipeCategory.TAMING_ITEM] = 0, [RecipeCategory.MEDICINE] = 1, [RecipeCategory.SADDLE] = 2, [RecipeCategory.HABITAT] = 3, [RecipeCategory.TOOLS] = 4,
    }.ToFrozenDictionary();

    public void Initialise(CraftingController controller) { }
    public void SetTab(int tabNum) { }
    public void SetTab(RecipeCategory tabCategory, bool showViewIfHidden) { }
    public void AddRecipe(int recipeID, bool questRecipe, bool refreshTabs) { }
    public void RemoveRecipe(int recipeID, bool questRecipe) { }
    public void RefreshIfSelected(int recipeID) { }
    public void ShowRecipePanelForCurrentTab() { }
    public void UpdateHabitatLimitLabel(object? sender, IntIdEventArgs change) { }
    public void ShowIngredientRecipe(CraftingRecipe? recipe) { }

    /// <summary>Null if there is nothing to show.</summary>
    public CraftingRecipeInfoParent? ShowUIIfRecipeVisible(int recipeID, Action? onCraftCallback, Action? onCloseCallback) => null;
}
