namespace PexloGames;

public enum AnchorType { HalfWidth, FullWidth }

/// <summary>Makes a widget as wide as its parent, or half as wide, and sets the cell size of the parent's grid.</summary>
public sealed class AutoAnchor : Component
{
    public AnchorType anchorType;
    public float spacing;

    [ByName]
    public void Anchor()
    {
        if (Object.Get<Widget>() is not { } rect || Object.Parent?.GetAbove<Widget>() is not { } parentRect) return;

        bool isHalf = anchorType == AnchorType.HalfWidth;
        float width = isHalf ? parentRect.Size.X / 2 : parentRect.Size.X - 2 * spacing, height = rect.Size.Y;
        if (parentRect.Object.Get<Grid>() is { } grid)
            grid.cell = new(isHalf ? width : MathF.Max(grid.cell.X, width), MathF.Max(grid.cell.Y, height + 2 * spacing));
        rect.SetRect(0, 0, isHalf ? width - 2 * spacing : width, height);
    }

    protected override void OnEnabled() => Anchor();
}
