namespace Engine;

/// <summary>Several grids over one another, read [x, y, layer].</summary>
public static class Array3DExtensions
{
    /// <summary>Beyond the edge counts as the edge.</summary>
    public static T ElementAtClamped<T>(this T[,,] grid, int x, int y, int z) =>
        grid[Math.Clamp(x, 0, grid.GetLength(0) - 1), Math.Clamp(y, 0, grid.GetLength(1) - 1), z];

    /// <summary>As <see cref="Array2DExtensions.SampleBilinearClamped"/>, in one layer.</summary>
    public static float SampleLayerBilinear(this float[,,] grid, float x, float y, int layer)
    {
        var (x0, x1, tx) = Array2DExtensions.Between(x, grid.GetLength(0));
        var (y0, y1, ty) = Array2DExtensions.Between(y, grid.GetLength(1));
        return float.Lerp(float.Lerp(grid[x0, y0, layer], grid[x1, y0, layer], tx), float.Lerp(grid[x0, y1, layer], grid[x1, y1, layer], tx), ty);
    }
}
