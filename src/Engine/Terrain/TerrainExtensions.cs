namespace Engine;

/// <summary>Whole maps of a terrain, for tools that work on them. They are the terrain's own, not copies.</summary>
public static class TerrainExtensions
{
    public static float[,] GetHeights(this TerrainData terrain) => terrain.Heights;
    public static float[,,] GetAlphamaps(this TerrainData terrain) => terrain.Weights;
    public static byte[,] GetDetailLayer(this TerrainData terrain, int index) => terrain.Details[index].Counts;
    public static byte[][,] GetAllDetailLayers(this TerrainData terrain) => [.. terrain.Details.Select(layer => layer.Counts)];

    /// <summary>Everywhere the layers add up to 1. Where there is none at all, it becomes the first.</summary>
    public static void NormalizeAlphaMaps(this TerrainData terrain)
    {
        var weights = terrain.Weights;
        int layers = weights.GetLength(2);
        for (int row = 0; row < weights.GetLength(0); row++)
            for (int column = 0; column < weights.GetLength(1); column++)
            {
                float sum = 0;
                for (int layer = 0; layer < layers; layer++) sum += weights[row, column, layer];
                if (sum == 0 && layers > 0) weights[row, column, 0] = sum = 1;
                for (int layer = 0; layer < layers; layer++) weights[row, column, layer] /= sum;
            }
    }

    /// <summary>Writes them over the terrain's, from the given cell on.</summary>
    public static void ApplyAlphaMapsWithUndo(this TerrainData terrain, float[,,] alphamaps, int xBase, int yBase)
    {
        var weights = terrain.Weights;
        for (int row = 0; row < alphamaps.GetLength(0); row++)
            for (int column = 0; column < alphamaps.GetLength(1); column++)
                for (int layer = 0; layer < alphamaps.GetLength(2); layer++)
                    weights[yBase + row, xBase + column, layer] = alphamaps[row, column, layer];
    }
}
