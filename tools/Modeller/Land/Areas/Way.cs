
/*
 * Turns the points of a stream into closely spaced steps, then stamps those steps into a grid that
 * answers how far a place is from the nearest way. Way does the curve once in its constructor;
 * WayMap reads its Steps and the stream's width. World coordinates have their zero in the middle
 * of the grid, so half of Ground.Size is added before indexing.
 */
namespace Modeller.Land.Areas;

/// <summary>A line that bends softly through its points, as steps of about one unit.</summary>
public sealed class Way
{
    public Way(Stream stream)
    {
        Stream = stream;
        var points = stream.Points;
        var steps = new List<Vector2>();
        for (int i = 0; i + 1 < points.Length; i++)
        {
            // The curve from b to c also needs a neighbour on each side; at the ends the end point
            // stands in for the missing one.
            Vector2 a = points[Math.Max(0, i - 1)], b = points[i], c = points[i + 1], d = points[Math.Min(points.Length - 1, i + 2)];
            // A stretch 3.7 long gets 3 steps, at t = 0, 1/3 and 2/3. Its end is left to the next
            // stretch, so no point appears twice; points that coincide still give one step.
            int count = Math.Max(1, (int)(c - b).Length());
            for (int k = 0; k < count; k++) steps.Add(Bend(a, b, c, d, k / (float)count));
        }
        // No stretch adds its own end, so the last point is added here. The stream needs at least
        // one point.
        steps.Add(points[^1]);
        Steps = [.. steps];
    }

    public Stream Stream { get; }
    public Vector2[] Steps { get; }

    static Vector2 Bend(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t) =>
        0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
}

/// <summary>For every point near a path: the distance to it, and a value that belongs to the path.</summary>
public sealed class WayMap
{
    readonly float[] distances = new float[Ground.Size * Ground.Size], values = new float[Ground.Size * Ground.Size];

    public WayMap(IEnumerable<Way> ways, float reach, Func<Way, float[]>? valuesOf = null)
    {
        // Cells that no stamp reaches keep 999, which reads as far away, and their value stays 0.
        Array.Fill(distances, 999);
        foreach (var way in ways)
        {
            var along = valuesOf?.Invoke(way);
            for (int i = 0; i < way.Steps.Length; i++) Stamp(way.Steps[i], reach, along?[i] ?? 0, way.Stream.Width / 2);
        }
    }

    /// <summary>
    /// Reach counts from the middle line, while the stored distance counts from the edge: with
    /// reach 10 and half 2, the cells straight beside a step get at most about 8.
    /// </summary>
    void Stamp(Vector2 at, float reach, float value, float half)
    {
        int x0 = Math.Max(0, (int)(at.X - reach) + Ground.Size / 2), x1 = Math.Min(Ground.Size - 1, (int)(at.X + reach) + Ground.Size / 2);
        int z0 = Math.Max(0, (int)(at.Y - reach) + Ground.Size / 2), z1 = Math.Min(Ground.Size - 1, (int)(at.Y + reach) + Ground.Size / 2);
        for (int z = z0; z <= z1; z++)
            for (int x = x0; x <= x1; x++)
            {
                float distance = (new Vector2(x, z) - new Vector2(Ground.Size / 2) - at).Length() - half;
                ref float nearest = ref distances[z * Ground.Size + x];
                // The nearest step wins and brings its value along; on a tie the earlier one
                // stays.
                if (distance >= nearest) continue;
                nearest = distance;
                values[z * Ground.Size + x] = value;
            }
    }

    /// <summary>The distance from the edge of the level middle; negative on it. It is interpolated, or edges would have steps.</summary>
    public float Distance(float x, float z)
    {
        float left = MathF.Floor(x), below = MathF.Floor(z);
        return float.Lerp(
            float.Lerp(distances[Index(left, below)], distances[Index(left + 1, below)], x - left),
            float.Lerp(distances[Index(left, below + 1)], distances[Index(left + 1, below + 1)], x - left), z - below);
    }

    /// <summary>
    /// Takes the nearest cell without blending, unlike Distance.
    /// </summary>
    public float Value(float x, float z) => values[Index(x, z)];

    static int Index(float x, float z) =>
        Math.Clamp((int)MathF.Round(z) + Ground.Size / 2, 0, Ground.Size - 1) * Ground.Size
            + Math.Clamp((int)MathF.Round(x) + Ground.Size / 2, 0, Ground.Size - 1);
}
