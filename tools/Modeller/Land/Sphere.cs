
/*
 * Prepares unit balls in four finenesses by splitting a twenty-sided solid again and again. Make
 * builds them once, each from the one before through Finer, and At hands out the stored arrays
 * themselves, so callers must copy before changing them.
 */
namespace Modeller.Land;

/// <summary>A ball of 20, 80, 320 … equal triangles with radius 1.</summary>
static class Sphere
{
    static readonly (Vector3[] Points, int[] Triangles)[] balls = Make();

    /// <summary>
    /// Fineness runs from 0 to 3, for 20, 80, 320 and 1280 triangles; other values throw.
    /// </summary>
    public static (Vector3[] Points, int[] Triangles) At(int fineness) => balls[fineness];

    static (Vector3[], int[])[] Make()
    {
        float t = (1 + MathF.Sqrt(5)) / 2;
        Vector3[] points =
        [
            new(-1, t, 0), new(1, t, 0), new(-1, -t, 0), new(1, -t, 0), new(0, -1, t), new(0, 1, t),
            new(0, -1, -t), new(0, 1, -t), new(t, 0, -1), new(t, 0, 1), new(-t, 0, -1), new(-t, 0, 1),
        ];
        // The corners run so that faces look outward, and Finer keeps that order.
        int[] triangles =
        [
            0, 11, 5, 0, 5, 1, 0, 1, 7, 0, 7, 10, 0, 10, 11, 1, 5, 9, 5, 11, 4, 11, 10, 2, 10, 7, 6, 7, 1, 8,
            3, 9, 4, 3, 4, 2, 3, 2, 6, 3, 6, 8, 3, 8, 9, 4, 9, 5, 2, 4, 11, 6, 2, 10, 8, 6, 7, 9, 8, 1,
        ];
        var made = new (Vector3[], int[])[4];
        made[0] = ([.. points.Select(Shape.Unit)], triangles);
        for (int i = 1; i < made.Length; i++) made[i] = Finer(made[i - 1]);
        return made;
    }

    static (Vector3[], int[]) Finer((Vector3[] Points, int[] Triangles) ball)
    {
        var points = ball.Points.ToList();
        var triangles = new List<int>();
        // Two triangles share each edge and must share its middle too; separate copies would be
        // displaced differently in Ball and tear it open.
        var middles = new Dictionary<(int, int), int>();
        int Middle(int a, int b)
        {
            // The neighbour walks the edge the other way, so the key is sorted.
            var edge = (Math.Min(a, b), Math.Max(a, b));
            if (middles.TryGetValue(edge, out int known)) return known;
            // The sum needs no halving, because Unit brings it to radius 1.
            points.Add(Shape.Unit(points[a] + points[b]));
            return middles[edge] = points.Count - 1;
        }
        for (int i = 0; i < ball.Triangles.Length; i += 3)
        {
            int a = ball.Triangles[i], b = ball.Triangles[i + 1], c = ball.Triangles[i + 2];
            int d = Middle(a, b), e = Middle(b, c), f = Middle(c, a);
            triangles.AddRange([a, d, f, d, b, e, f, e, c, d, e, f]);
        }
        return ([.. points], [.. triangles]);
    }
}
