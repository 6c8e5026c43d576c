/*
 * Sows small plants on a terrain, with one detail layer for each entry of detailPlacementData,
 * matched by index. GenerateDetail first brings the layers in line through ApplyToTerrain, then
 * has Sow compute the plants of each cell from noise, slope and ground weights. The ground must
 * therefore be painted before.
 */
namespace Engine;

/// <summary>Distributes grass and flowers on a terrain by rules when the area is built.</summary>
public sealed class TerrainDetailController : Component
{
    public Terrain terrain = null!;
    public DetailPlacementData detailPlacementData = null!;

    /// <summary>Creates one detail layer for each type of plant. Existing layers keep their plants.</summary>
    public void ApplyToTerrain()
    {
        var layers = terrain.data.Details;
        var kinds = detailPlacementData.TerrainDetailDatas;
        int side = terrain.data.DetailResolution;
        // Surplus layers go from the end and the rest get their prototype by index, so if entries
        // change places, the old plants take on another type until GenerateDetail runs.
        if (layers.Count > kinds.Count) layers.RemoveRange(kinds.Count, layers.Count - kinds.Count);
        while (layers.Count < kinds.Count) layers.Add(new() { Counts = new byte[side, side] });
        for (int i = 0; i < kinds.Count; i++) kinds[i].prototypeData.ApplyToDetailPrototype(layers[i]);
    }

    /// <summary>Replaces all existing plants.</summary>
    public void GenerateDetail()
    {
        ApplyToTerrain();
        var data = terrain.data;
        // Sow looks up a ground layer by name and would find only the first of two namesakes. If
        // there are none, the default pair has a null key and the pattern does not match.
        if (data.Layers.CountBy(layer => layer.Name).FirstOrDefault(named => named.Value > 1).Key is { } twice)
        {
            Log.Error($"Nothing is sown on {terrain.Object.Path}: it has the layer {twice} twice");
            return;
        }
        for (int i = 0; i < data.Details.Count; i++) data.Details[i].Counts = Sow(detailPlacementData.TerrainDetailDatas[i].placementData);
    }

    byte[,] Sow(TerrainDetailPlacementData rule)
    {
        var origin = terrain.Object.Position;
        int side = terrain.data.DetailResolution;
        var data = terrain.data;
        var noise = rule.noiseData.ToNoise();
        float bounds = noise.octaves > 0 ? noise.FractalBounds : 0;
        (int Layer, Curve Liking)[] soils = [.. rule.terrainLayerCurves
            .Select(soil => (Layer: data.Layers.FindIndex(layer => layer.Name == soil.terrainLayer), soil.animationCurve))
            .Where(soil => soil.Layer >= 0)];

        var counts = new byte[side, side];
        Parallel.For(0, side, row =>
        {
            for (int column = 0; column < side; column++)
            {
                float u = column / (float)side, v = row / (float)side, soil = 0;
                foreach (var (layer, liking) in soils) soil += liking.At(WeightAt(data.Weights, layer, u, v));
                if (soil == 0) continue;

                float patches = rule.EvaluateNoise(noise.Sample(u * data.Size.X, v * data.Size.Z, origin.X, origin.Z) * bounds);
                // The cast drops the fraction: 1 × 0.7 × 0.5 × 5 = 1.75 gives 1 plant, and
                // products below 1 give none.
                counts[row, column] = (byte)Math.Clamp(patches * rule.EvaluateSlope(data.SteepnessAt(u, v)) * soil * rule.maxDensity, 0, byte.MaxValue);
            }
        });
        return counts;
    }

    /// <summary>
    /// Blends the four nearest weights: with 512 columns and u = 3 / 1024, x is 1.5, half of column
    /// 1 and half of column 2. u and v must be at least 0 and below 1; the last row and column
    /// blend with themselves.
    /// </summary>
    static float WeightAt(float[,,] weights, int layer, float u, float v)
    {
        int rows = weights.GetLength(0), columns = weights.GetLength(1);
        float x = u * columns, y = v * rows;
        int x0 = (int)x, y0 = (int)y, x1 = Math.Min(x0 + 1, columns - 1), y1 = Math.Min(y0 + 1, rows - 1);
        return float.Lerp(Row(y0), Row(y1), y - y0);

        float Row(int row) => float.Lerp(weights[row, x0, layer], weights[row, x1, layer], x - x0);
    }
}
