namespace Engine;

public static partial class TerrainExtensions
{
    public static float[,] GetHeights(this TerrainData terrain) => terrain.Heights;
    public static float[,,] GetAlphamaps(this TerrainData terrain) => terrain.Weights;
    public static byte[,] GetDetailLayer(this TerrainData terrain, int index) => terrain.Details[index].Counts;
    public static byte[][,] GetAllDetailLayers(this TerrainData terrain) => [.. terrain.Details.Select(layer => layer.Counts)];
}
