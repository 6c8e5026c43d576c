using System.Numerics;

namespace Engine;

/// <summary>Still water. It stands as high as its object and fills whatever lies lower on the ground above it in the tree.</summary>
[Order(Started = -100)]
public sealed class Water : Component
{
    /// <summary>Where the ground rises this far over the water, there is none any more.</summary>
    const float Shore = 0.3f;

    /// <summary>Side of the squares that the surface consists of.</summary>
    public float cell = 2;

    protected internal override void OnStarted()
    {
        if (Object.GetAbove<Terrain>() is { } ground && Object.Get<MeshHolder>() is { } holder) holder.mesh = SurfaceOver(ground);
    }

    Mesh SurfaceOver(Terrain ground)
    {
        var (from, size) = (ground.Object.Position, ground.data.Size);
        float level = Object.Position.Y;
        int columns = (int)MathF.Ceiling(size.X / cell), rows = (int)MathF.Ceiling(size.Z / cell);
        var depths = new float[rows + 1, columns + 1];
        for (int row = 0; row <= rows; row++)
            for (int column = 0; column <= columns; column++)
                depths[row, column] = level - from.Y - ground.data.HeightAt(Math.Min(1, column * cell / size.X), Math.Min(1, row * cell / size.Z));

        List<Vector3> corners = [];
        List<Vector2> shores = [];
        List<int> triangles = [];
        var places = new int[rows + 1, columns + 1];
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                float deepest = MathF.Max(MathF.Max(depths[row, column], depths[row, column + 1]), MathF.Max(depths[row + 1, column], depths[row + 1, column + 1]));
                if (deepest < -Shore) continue;

                int a = Corner(row, column), b = Corner(row, column + 1), c = Corner(row + 1, column), d = Corner(row + 1, column + 1);
                triangles.AddRange([a, c, b, b, c, d]);
            }
        return new() { Name = "Water", Positions = [.. corners], Uv2 = [.. shores], Triangles = [.. triangles] };

        int Corner(int row, int column)
        {
            if (places[row, column] > 0) return places[row, column] - 1;

            var place = from + new Vector3(column * cell, 0, row * cell);
            corners.Add((place with { Y = level }) - Object.Position);
            shores.Add(new(0, depths[row, column]));
            return (places[row, column] = corners.Count) - 1;
        }
    }
}
