namespace PexloGames;

/// <summary>All about one recipe.</summary>
[Unfinished("it shows nothing yet")]
public sealed class CraftingRecipeInfoParent : Component
{
    public void UpdateInfo(CraftingRecipe? recipe) { }
}
