/*
 * Measures a grid by multiplying its cell size by the number of lines its items fill.
 */
namespace PexloGames;

/// <summary>Calculates the size of a grid.</summary>
public static class GridUtility
{
    public static float GetGridHeight(Grid grid, int numItemsInGrid) => grid.cell.Y * Lines(grid, numItemsInGrid);
    public static float GetGridWidth(Grid grid, int numItemsInGrid) => grid.cell.X * Lines(grid, numItemsInGrid);

    public static Vector3 GetTopOfGridPos(Grid grid, int numItemsInGrid, bool worldspace) =>
        (worldspace ? grid.Object.Position : grid.Object.LocalPosition) + Vector3.UnitY * GetGridHeight(grid, numItemsInGrid);

    /// <summary>
    /// Rounds up: 7 items at 3 per line give (7 + 2) / 3 = 3 lines. Without a limit per line, any
    /// items share one line, and no items give 0.
    /// </summary>
    static int Lines(Grid grid, int items) => grid.perLine > 0 ? (items + grid.perLine - 1) / grid.perLine : Math.Min(items, 1);
}
