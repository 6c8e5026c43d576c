/*
 * Opens no popup and ignores the chosen tab, so callers must expect null.
 */
namespace PexloGames;

/// <summary>The crafting screen.</summary>
[Unfinished("nothing can be crafted yet")]
public sealed class CraftingUI : Component
{
    public void SetTab(int tabNum) { }
    public PopupWindow? ShowUIIfRecipeVisible(int recipeID, Action? onCraft, Action? onClose) => null;
}
