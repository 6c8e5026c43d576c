namespace PexloGames;

/// <summary>The background of a recipe's picture. Its colour marks research, quest items and locked recipes.</summary>
public sealed class RecipeGround : Component
{
    public Sprite sprite = null!;
    public Colour usual, research, quest, locked;

    public void Show(CraftingRecipe recipe) =>
        sprite.Colour = !recipe.Unlocked ? locked : recipe.RecipeType switch { RecipeType.RESEARCH => research, RecipeType.QUEST => quest, _ => usual };
}
