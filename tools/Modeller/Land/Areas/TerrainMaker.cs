using Engine;

namespace Modeller.Land.Areas;

/// <summary>Hands an area's ground over to the engine, in its own form.</summary>
static class TerrainMaker
{
    /// <summary>The ground's lowest possible point, where its object stands, and how far it may rise from there.</summary>
    public const float Lowest = -10;
    const float Range = 300;

    public static TerrainData Make(Area area)
    {
        var data = new TerrainData { Size = new(Ground.Size, Range, Ground.Size), Heights = new float[Ground.Side, Ground.Side], Weights = new float[Ground.Size, Ground.Size, Surface.Layers.Length] };
        for (int row = 0; row < Ground.Side; row++)
            for (int column = 0; column < Ground.Side; column++) data.Heights[row, column] = (area.Ground.Heights[row * Ground.Side + column] - Lowest) / Range;
        AddLayers(data, area);
        AddDetails(data, area);
        AddTrees(data, area);
        return data;
    }

    static void AddLayers(TerrainData data, Area area)
    {
        foreach (string layer in Surface.Layers) data.Layers.Add(new(layer, Colour(Paint.Read(area.Plan.Colours[layer]))));
        Parallel.For(0, Ground.Size, row =>
        {
            for (int column = 0; column < Ground.Size; column++)
                for (int layer = 0; layer < Surface.Layers.Length; layer++)
                    data.Weights[row, column, layer] = area.Surface.Weights[(row * Ground.Size + column) * Surface.Layers.Length + layer] / 255f;
        });
    }

    static void AddDetails(TerrainData data, Area area)
    {
        for (int kind = 0; kind < area.Plan.Details.Length; kind++)
        {
            // Things that share their places take turns, so that each keeps its own layer.
            var growth = area.Plan.Details[kind];
            for (int thing = 0; thing < growth.Things.Length; thing++)
            {
                var counts = new byte[Planting.DetailSide, Planting.DetailSide];
                for (int i = 0; i < area.Planting.Details[kind].Length; i++)
                    counts[i / Planting.DetailSide, i % Planting.DetailSide] = (byte)((area.Planting.Details[kind][i] + thing) / growth.Things.Length);
                data.Details.Add(new() { Counts = counts, Prototype = Prototype(growth, growth.Things[thing], area.Plan) });
            }
        }
    }

    static DetailPrototype Prototype(Growth growth, string thing, AreaPlan plan) => new()
    {
        Look = "land/" + thing, UsesMesh = true, RenderMode = DetailLook.Grass,
        MinWidth = growth.From, MaxWidth = growth.To, MinHeight = growth.From, MaxHeight = growth.To,
        NoiseSpread = 0.025f, BendFactor = 1, Healthy = Colour(Paint.Read(plan.Tints[0])), Dry = Colour(Paint.Read(plan.Tints[1])),
    };

    static void AddTrees(TerrainData data, Area area)
    {
        string[] kinds = [.. area.Planting.Trees.Select(tree => tree.Thing).Distinct().Order(StringComparer.Ordinal)];
        foreach (string kind in kinds)
        {
            var (radius, height) = area.Things.Trunk(kind);
            data.TreePrototypes.Add(new("land/" + kind, radius, height, 1));
        }
        var corner = new Vector3(-Ground.Size / 2, Lowest, -Ground.Size / 2);
        foreach (var tree in area.Planting.Trees)
            data.Trees.Add(new(Array.IndexOf(kinds, tree.Thing), tree.Position - corner, tree.Yaw * 180 / MathF.PI, tree.Scale, tree.Scale, Colour(tree.Tint)));
    }

    static Colour Colour(Vector3 c) => new(c.X, c.Y, c.Z);
}
