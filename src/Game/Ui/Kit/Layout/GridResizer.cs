namespace PexloGames;

/// <summary>Sets the number of cells per line so that the lines of the grid beside it fit, and centres them.</summary>
public sealed class GridResizer : Component
{
    /// <summary>The widget that limits the grid. If it is not set, the nearest one above is used.</summary>
    public Widget? SizeCheck;

    [ByName]
    public void Resize()
    {
        if (Object.Get<Grid>() is not { } grid || (SizeCheck.Alive() ?? Object.Parent?.GetAbove<Widget>()) is not { } room) return;

        room.Object.Get<Anchors>()?.Place();
        if (grid.isVertical)
        {
            grid.perLine = (int)MathF.Floor(room.Size.Y / grid.cell.Y);
            return;
        }
        float columns = room.Size.X / grid.cell.X;
        grid.perLine = (int)MathF.Floor(columns);
        float ownWidth = Object.Get<Widget>()?.Size.X ?? 0;
        Object.LocalPosition = new(room.LocalRect.X + grid.cell.X * (columns - grid.perLine) / 2 + ownWidth / 2, 0, 0);
    }
}
