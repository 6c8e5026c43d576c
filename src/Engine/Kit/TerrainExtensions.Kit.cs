/*
 * Gives access to the maps of terrain data and normalises the paint weights. The getters make no
 * copies of their own, and the weights are changed in place.
 */
namespace Engine;

public static partial class TerrainExtensions
{
    public static float[,] GetHeights(this TerrainData terrain) => terrain.Heights;
    public static float[,,] GetAlphamaps(this TerrainData terrain) => terrain.Weights;
    public static byte[,] GetDetailLayer(this TerrainData terrain, int index) => terrain.Details[index].Counts;
    /// <summary>
    /// Only the outer array is new; its elements are the Counts of the layers.
    /// </summary>
    public static byte[][,] GetAllDetailLayers(this TerrainData terrain) => [.. terrain.Details.Select(layer => layer.Counts)];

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
                // Setting the sum to 1 as well keeps the next loop from dividing 0 by 0. Without
                // layers there is no first weight to set.
                if (sum == 0 && layers > 0) weights[row, column, 0] = sum = 1;
                // Weights of 1 and 3 have the sum 4 and become 0.25 and 0.75.
                for (int layer = 0; layer < layers; layer++) weights[row, column, layer] /= sum;
            }
    }
}
