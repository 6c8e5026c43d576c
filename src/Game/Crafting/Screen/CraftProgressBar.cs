namespace PexloGames;

/// <summary>Shows for a moment that something is being made.</summary>
[Unfinished("it shows nothing yet")]
public sealed class CraftProgressBar : SpriteProgressBar
{
    public void Show(CraftingRecipe recipe, int loopCount) { }
}
