/*
 * Turns an area into the engine's terrain data: the ground gives the base object, then paint
 * layers and trees are added to that same object. Weights refer to layers by their place in
 * Surface.Layers, and trees to prototypes by their place in the sorted kinds, so each list must
 * keep the order its indices were made from.
 */
using Engine;

namespace Modeller.Land.Areas;

/// <summary>Hands an area's ground over to the engine, in its own form.</summary>
static class TerrainMaker
{
    /// <summary>With its paint and its trees; grass and flowers are sown on that.</summary>
    public static TerrainData Make(Area area)
    {
        var data = area.Ground.ToTerrain();
        AddLayers(data, area);
        AddTrees(data, area);
        return data;
    }

    static void AddLayers(TerrainData data, Area area)
    {
        foreach (string layer in Surface.Layers) data.Layers.Add(new(layer == "Shore" && area.Plan.Frozen ? "Ice" : layer, Colour(area.Plan.Colours[layer])));
        data.Weights = new float[Ground.Size, Ground.Size, Surface.Layers.Length];
        Parallel.For(0, Ground.Size, row =>
        {
            // The bytes lie row by row with the layers of a cell side by side, and 255 becomes 1.
            // A row writes only its own cells, so the rows need no lock.
            for (int column = 0; column < Ground.Size; column++)
                for (int layer = 0; layer < Surface.Layers.Length; layer++)
                    data.Weights[row, column, layer] = area.Surface.Weights[(row * Ground.Size + column) * Surface.Layers.Length + layer] / 255f;
        });
    }

    static void AddTrees(TerrainData data, Area area)
    {
        // Ordinal sorting makes the prototype order independent of planting order and of the
        // machine's language.
        string[] kinds = [.. area.Planting.Trees.Select(tree => tree.Thing).Distinct().Order(StringComparer.Ordinal)];
        foreach (string kind in kinds)
        {
            var (radius, height) = area.Things.Trunk(kind);
            data.TreePrototypes.Add(new("land/" + kind, radius, height, 1));
        }
        foreach (var tree in area.Planting.Trees)
            data.Trees.Add(new(Array.IndexOf(kinds, tree.Thing), tree.Position - Ground.Corner, tree.Yaw * 180 / MathF.PI, tree.Scale, tree.Scale,
                Colour(tree.Tint)));
    }

    public static Colour Colour(string written) => Colour(Paint.Read(written));

    static Colour Colour(Vector3 c) => new(c.X, c.Y, c.Z);
}
