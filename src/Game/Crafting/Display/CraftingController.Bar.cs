/*
 * Shows a progress bar for a crafted item or tool, one at a time, under craftbarParent or else
 * beside the crafting screen.
 */
namespace PexloGames;

partial class CraftingController
{
    public Template craftbarPrefab = null!;

    /// <summary>The parent of the progress bar.</summary>
    public SceneObject? craftbarParent { get => field.Alive(); set; }

    /// <summary>
    /// Reads as null once the bar has destroyed itself, so the next craft can show another.
    /// </summary>
    CraftProgressBar? craftbarInstance { get => field.Alive(); set; }

    void ShowCraftbarInstance(CraftingRecipe recipe)
    {
        if (craftbarInstance is not null) return;

        var place = craftbarParent is { IsActive: true } page ? page : craftingUI.Object.Parent!;
        craftbarInstance = Interface.AddChild(place, craftbarPrefab).Get<CraftProgressBar>();
        craftbarInstance?.Show(recipe, 1);
    }
}
