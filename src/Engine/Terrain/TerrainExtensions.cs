namespace Engine;

/// <summary>Access to the whole maps of a terrain, for tools. They are the terrain's own data, not copies.</summary>
public static partial class TerrainExtensions
{
    /// <summary>Scales the weights of all layers so that they add up to 1. Where all are 0, the first layer becomes 1.</summary>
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

    /// <summary>Copies weights into the terrain, starting at a cell.</summary>
    public static void ApplyAlphaMapsWithUndo(this TerrainData terrain, float[,,] alphamaps, int xBase, int yBase)
    {
        var weights = terrain.Weights;
        for (int row = 0; row < alphamaps.GetLength(0); row++)
            for (int column = 0; column < alphamaps.GetLength(1); column++)
                for (int layer = 0; layer < alphamaps.GetLength(2); layer++)
                    weights[yBase + row, xBase + column, layer] = alphamaps[row, column, layer];
    }
}
