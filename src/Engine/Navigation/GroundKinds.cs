using System.Numerics;

namespace Engine;

/// <summary>What a terrain has at a point that stops nobody, but that one rather follows or goes round: its paint, and plants without a trunk.</summary>
sealed class GroundKinds
{
    /// <summary>The share by which a way beside the road counts as longer than it is.</summary>
    public const float besideRoad = 0.5f;

    const float square = 1, usualHalf = 1.2f;

    readonly NavGround ground;
    readonly HashSet<(int, int)> plants = [];

    public GroundKinds(NavGround ground)
    {
        this.ground = ground;
        foreach (var plant in ground.Data.Trees)
        {
            if (ground.Data.TreePrototypes[plant.Prototype].TrunkRadius > 0) continue;

            Vector2 at = new(plant.Position.X, plant.Position.Z), half = new(usualHalf * plant.Width);
            var (left, near) = SquareOf(at - half);
            var (right, far) = SquareOf(at + half);
            for (int x = left; x <= right; x++)
                for (int z = near; z <= far; z++) plants.Add((x, z));
        }
    }

    /// <summary>The number of a layer, or -1.</summary>
    public int LayerOf(string name)
    {
        int layer = ground.Data.Layers.Count - 1;
        while (layer >= 0 && ground.Data.Layers[layer].Name != name) layer--;
        return layer;
    }

    public bool HasPlants(Vector2 point) => plants.Contains(SquareOf(point - new Vector2(ground.Corner.X, ground.Corner.Z)));

    /// <summary>How much of the ground a layer covers there, from 0 to 1.</summary>
    public float ShareOf(int layer, Vector2 point)
    {
        var ((rows, columns), size) = (ground.Data.PaintSize, ground.Data.Size);
        int row = (int)((point.Y - ground.Corner.Z) / size.Z * rows), column = (int)((point.X - ground.Corner.X) / size.X * columns);
        return row < 0 || column < 0 || row >= rows || column >= columns ? 0 : ground.Data.WeightAt(row, column, layer);
    }

    static (int, int) SquareOf(Vector2 point) => ((int)MathF.Floor(point.X / square), (int)MathF.Floor(point.Y / square));
}
