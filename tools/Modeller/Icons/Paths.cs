/*
 * Computes the points of smooth curves, arcs and stars; arcs and stars place each point by turning
 * a radius around the centre.
 */
namespace Modeller.Icons;

/// <summary>Converts a few points to the many points of a curve.</summary>
static class Paths
{
    const int piecesPerSpan = 8, piecesPerArc = 24;

    /// <summary>A curve through all points. A point that is given twice stays a corner.</summary>
    public static Vector2[] Smooth(Vector2[] points, bool closed)
    {
        var curve = new List<Vector2>();
        int count = points.Length;
        // A closed curve wraps round; an open one repeats its end points as their own neighbours.
        Vector2 At(int i) => closed ? points[(i + count) % count] : points[Math.Clamp(i, 0, count - 1)];

        for (int i = 0; i < (closed ? count : count - 1); i++)
        {
            // Equal points get no span, but the spans on both sides then see no point beyond the
            // corner and don't round it.
            if (At(i) == At(i + 1)) continue;
            // A span leaves out its end, where the next one starts: three points of an open curve
            // give 2 * 8 + 1 = 17.
            for (int piece = 0; piece < piecesPerSpan; piece++)
                curve.Add(Between(At(i - 1), At(i), At(i + 1), At(i + 2), piece / (float)piecesPerSpan));
        }
        if (!closed) curve.Add(points[^1]);
        return [.. curve];
    }

    /// <summary>
    /// A Catmull-Rom spline: it is at a for t = 0, at b for t = 1, and its slope at a is half of b
    /// - before.
    /// </summary>
    static Vector2 Between(Vector2 before, Vector2 a, Vector2 b, Vector2 after, float t) =>
        0.5f * (2 * a + (b - before) * t + (2 * before - 5 * a + 4 * b - after) * t * t + (3 * a - before - 3 * b + after) * t * t * t);

    public static Vector2[] Arc(Vector2 centre, float radius, float fromDegrees, float toDegrees) =>
        [.. Enumerable.Range(0, piecesPerArc + 1).Select(i => centre + Turn(new(radius, 0), float.Lerp(fromDegrees, toDegrees, i / (float)piecesPerArc)))];

    /// <summary>
    /// Outer and inner points alternate, 180 / points degrees apart, so 36 for a star of five; the
    /// first is an outer one.
    /// </summary>
    public static Vector2[] Star(Vector2 centre, float outer, float inner, int points, float startDegrees) =>
        [.. Enumerable.Range(0, points * 2).Select(i => centre + Turn(new(i % 2 == 0 ? outer : inner, 0), startDegrees + 180f * i / points))];

    /// <summary>
    /// Where y points down, as in a picture, positive degrees turn clockwise: 1, 0 turned by 90 is
    /// 0, 1.
    /// </summary>
    public static Vector2 Turn(Vector2 v, float degrees)
    {
        if (degrees == 0) return v;

        (float sin, float cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }
}
