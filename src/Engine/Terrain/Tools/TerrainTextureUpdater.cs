/*
 * Rebuilds a terrain's ground layers and their weights from textureParameters, where the rule at
 * index i supplies layer i. OnEnabled must run before Regenerate, because it finds the terrain.
 * The weights are computed in parallel, each row writing only its own cells of alphamaps, and then
 * copied into the terrain.
 */
namespace Engine;

/// <summary>Paints the terrain beside it by rules, one for each layer, when the area is built.</summary>
public sealed partial class TerrainTextureUpdater : Component
{
    public TerrainAutoTextureParameters[] textureParameters = [];

    Terrain terrain = null!;
    float[,,] alphamaps = new float[0, 0, 0];

    public void Regenerate()
    {
        var data = terrain.data;
        var origin = terrain.Object.Position;
        int rows = data.Weights.GetLength(0), columns = data.Weights.GetLength(1), layers = textureParameters.Length;
        foreach (var rule in textureParameters) rule.noise.Recalculate();
        data.Layers.Clear();
        data.Layers.AddRange(textureParameters.Select(rule => rule.terrainLayer));
        BeforePainting();
        if ((alphamaps.GetLength(0), alphamaps.GetLength(1), alphamaps.GetLength(2)) != (rows, columns, layers))
            alphamaps = new float[rows, columns, layers];

        Parallel.For(0, rows, row =>
        {
            for (int column = 0; column < columns; column++)
            {
                float u = column / (float)columns, v = row / (float)rows, slope = data.SteepnessAt(u, v), height = data.HeightAt(u, v);
                // The centre of the cell in world units, for the noise: 500 columns on 1,000 units
                // are 2 wide, so column 0 is sampled at origin.X + 1.
                float x = origin.X + data.Size.X / columns * (column + 0.5f), z = origin.Z + data.Size.Z / rows * (row + 0.5f);
                for (int layer = 0; layer < layers; layer++)
                    if (textureParameters[layer].WeightAt(x, z, slope, height) is > 0 and var weight) alphamaps[row, column, layer] = weight;
            }
        });
        // The number of layers may have changed, so the terrain needs an array with the new
        // extents before the copy.
        data.Weights = new float[rows, columns, layers];
        data.ApplyAlphaMapsWithUndo(alphamaps, 0, 0);
        AfterPainting();
    }

    protected internal override void OnEnabled()
    {
        terrain = Object.Get<Terrain>()!;
        Follow();
    }

    partial void BeforePainting();
    partial void AfterPainting();
    partial void Follow();
}
