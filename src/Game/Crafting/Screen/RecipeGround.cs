namespace PexloGames;

/// <summary>Lies behind a recipe's picture. Research and what a quest asks for stand out; what cannot be made yet does not.</summary>
public sealed class RecipeGround : Component
{
    public Sprite sprite = null!;
    public Colour usual, research, quest, locked;

    public void Show(CraftingRecipe recipe) =>
        sprite.Colour = !recipe.Unlocked ? locked : recipe.RecipeType switch { RecipeType.RESEARCH => research, RecipeType.QUEST => quest, _ => usual };
}
