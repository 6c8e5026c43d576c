namespace Engine;

/// <summary>Extensions for layers of grids with the indices [x, y, layer].</summary>
public static class Array3DExtensions
{
    /// <summary>Indices outside the grid are moved to its edge.</summary>
    public static T ElementAtClamped<T>(this T[,,] grid, int x, int y, int z) =>
        grid[Math.Clamp(x, 0, grid.GetLength(0) - 1), Math.Clamp(y, 0, grid.GetLength(1) - 1), z];

    /// <summary>Like <see cref="Array2DExtensions.SampleBilinearClamped"/>, for one layer.</summary>
    public static float SampleLayerBilinear(this float[,,] grid, float x, float y, int layer)
    {
        var (x0, x1, tx) = Array2DExtensions.Between(x, grid.GetLength(0));
        var (y0, y1, ty) = Array2DExtensions.Between(y, grid.GetLength(1));
        return float.Lerp(float.Lerp(grid[x0, y0, layer], grid[x1, y0, layer], tx), float.Lerp(grid[x0, y1, layer], grid[x1, y1, layer], tx), ty);
    }
}
