using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Extensions for grids with the indices [x, y].</summary>
public static class Array2DExtensions
{
    public static T GetValue<T>(this T[,] grid, Vector2Int p) => grid[p.X, p.Y];
    public static void SetValue<T>(this T[,] grid, T value, Vector2Int p) => grid[p.X, p.Y] = value;

    public static T TryGetValue<T>(this T[,] grid, int x, int y, T defaultValue) => Has(grid, x, y) ? grid[x, y] : defaultValue;
    public static T TryGetValue<T>(this T[,] grid, Vector2Int p, T defaultValue) => grid.TryGetValue(p.X, p.Y, defaultValue);

    public static bool TryGetValue<T>(this T[,] grid, int x, int y, [MaybeNullWhen(false)] out T result)
    {
        bool isInside = Has(grid, x, y);
        result = isInside ? grid[x, y] : default;
        return isInside;
    }

    public static bool TryGetValue<T>(this T[,] grid, Vector2Int p, [MaybeNullWhen(false)] out T result) => grid.TryGetValue(p.X, p.Y, out result);

    public static bool TrySetValue<T>(this T[,] grid, int x, int y, T value)
    {
        bool isInside = Has(grid, x, y);
        if (isInside) grid[x, y] = value;
        return isInside;
    }

    public static bool TrySetValue<T>(this T[,] grid, Vector2Int p, T value) => grid.TrySetValue(p.X, p.Y, value);

    /// <summary>Swaps x and y in place. The grid must be square.</summary>
    public static void Transpose<T>(this T[,] grid)
    {
        int size = grid.GetLength(0);
        if (size != grid.GetLength(1)) throw new ArgumentException("Only a square grid can be transposed in place", nameof(grid));

        for (int j = 1; j < size; j++)
            for (int i = 0; i < j; i++) (grid[i, j], grid[j, i]) = (grid[j, i], grid[i, j]);
    }

    /// <summary>Interpolates between the cells. x and y run from 0 to 1 across the whole grid.</summary>
    public static float SampleBilinearClamped(this float[,] grid, float x, float y)
    {
        var (x0, x1, tx) = Between(x, grid.GetLength(0));
        var (y0, y1, ty) = Between(y, grid.GetLength(1));
        return float.Lerp(float.Lerp(grid[x0, y0], grid[x1, y0], tx), float.Lerp(grid[x0, y1], grid[x1, y1], tx), ty);
    }

    /// <summary>The two cells around a position from 0 to 1, and the share of the way to the second one.</summary>
    internal static (int First, int Second, float Share) Between(float place, int size)
    {
        float cell = Math.Clamp(place, 0, 1) * (size - 1);
        int first = (int)cell;
        return (first, Math.Min(size - 1, first + 1), cell - first);
    }

    static bool Has<T>(T[,] grid, int x, int y) => (uint)x < (uint)grid.GetLength(0) && (uint)y < (uint)grid.GetLength(1);
}
