namespace Engine;

public static partial class Array2DExtensions
{
    public static bool TrySetValue<T>(this T[,] grid, int x, int y, T value)
    {
        bool isInside = Has(grid, x, y);
        if (isInside) grid[x, y] = value;
        return isInside;
    }

    public static bool TrySetValue<T>(this T[,] grid, Vector2Int p, T value) => grid.TrySetValue(p.X, p.Y, value);

    /// <summary>Interpolates between the cells. x and y run from 0 to 1 across the whole grid.</summary>
    public static float SampleBilinearClamped(this float[,] grid, float x, float y)
    {
        var (x0, x1, tx) = Between(x, grid.GetLength(0));
        var (y0, y1, ty) = Between(y, grid.GetLength(1));
        return float.Lerp(float.Lerp(grid[x0, y0], grid[x1, y0], tx), float.Lerp(grid[x0, y1], grid[x1, y1], tx), ty);
    }

    public static T TryGetValue<T>(this T[,] grid, int x, int y, T defaultValue) => Has(grid, x, y) ? grid[x, y] : defaultValue;
    public static T TryGetValue<T>(this T[,] grid, Vector2Int p, T defaultValue) => grid.TryGetValue(p.X, p.Y, defaultValue);

    /// <summary>The two cells around a position from 0 to 1, and the share of the way to the second one.</summary>
    internal static (int First, int Second, float Share) Between(float place, int size)
    {
        float cell = Math.Clamp(place, 0, 1) * (size - 1);
        int first = (int)cell;
        return (first, Math.Min(size - 1, first + 1), cell - first);
    }
}
