/*
 * Reads and writes grid cells by a Vector2Int or by x and y, and transposes square grids in place.
 * Both TryGetValue overloads end in the bounds check in Has, while GetValue and SetValue throw
 * outside the grid.
 */
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Extensions for grids with the indices [x, y].</summary>
public static partial class Array2DExtensions
{
    public static T GetValue<T>(this T[,] grid, Vector2Int p) => grid[p.X, p.Y];
    public static void SetValue<T>(this T[,] grid, T value, Vector2Int p) => grid[p.X, p.Y] = value;

    public static bool TryGetValue<T>(this T[,] grid, int x, int y, [MaybeNullWhen(false)] out T result)
    {
        bool isInside = Has(grid, x, y);
        result = isInside ? grid[x, y] : default;
        return isInside;
    }

    public static bool TryGetValue<T>(this T[,] grid, Vector2Int p, [MaybeNullWhen(false)] out T result) => grid.TryGetValue(p.X, p.Y, out result);

    /// <summary>Swaps x and y in place. The grid must be square.</summary>
    public static void Transpose<T>(this T[,] grid)
    {
        int size = grid.GetLength(0);
        if (size != grid.GetLength(1)) throw new ArgumentException("Only a square grid can be transposed in place", nameof(grid));

        // Visits only the cells on one side of the diagonal, because a second swap of the same
        // pair would undo the first.
        for (int j = 1; j < size; j++)
            for (int i = 0; i < j; i++) (grid[i, j], grid[j, i]) = (grid[j, i], grid[i, j]);
    }

    /// <summary>
    /// The cast makes a negative index huge, so one comparison covers both ends: -1 becomes
    /// 4294967295.
    /// </summary>
    static bool Has<T>(T[,] grid, int x, int y) => (uint)x < (uint)grid.GetLength(0) && (uint)y < (uint)grid.GetLength(1);
}
