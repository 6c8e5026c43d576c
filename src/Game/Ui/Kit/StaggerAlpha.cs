/*
 * Goes through the rows below it in order and gives their backgrounds full and faint alpha in
 * turn, beginning with full. It must be called again when rows are added or change places.
 */
namespace PexloGames;

/// <summary>Makes the background of every other row in a list fainter.</summary>
public sealed class StaggerAlpha : Component
{
    public float Alpha = 0.008f;

    [ByName]
    public void Stagger()
    {
        bool isFull = true;
        foreach (var row in Object.GetAllBelow<BackGroundHolder>())
        {
            Fade(row.BG, isFull ? 1 : Alpha);
            isFull = !isFull;
        }
    }

    static void Fade(Sprite background, float alpha)
    {
        background.Colour = background.Colour.WithAlpha(alpha);
        if (background.Object.Get<Button>() is not { } button) return;

        // The button's colours need the same alpha, or hovering or pressing would bring back
        // another one. A colour that was not set becomes a copy of the background's and no longer
        // follows it.
        button.hoverColor = (button.hoverColor ?? background.Colour).WithAlpha(alpha);
        button.pressedColor = (button.pressedColor ?? background.Colour).WithAlpha(alpha);
        button.disabledColor = (button.disabledColor ?? background.Colour).WithAlpha(alpha);
    }
}
