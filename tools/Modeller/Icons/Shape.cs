/*
 * Turns a line of text into a shape that can be asked how far any point lies from its edge.
 * Shape.Parse picks the record by the first word and reads the numbers in that word's own order,
 * with Paths supplying smooth curves, arcs and stars. Each record hands the base a box from Min to
 * Max that encloses it even when turned, and answers Distance in its own way. Moved wraps another
 * shape and translates points into that shape's grid.
 */
using System.Globalization;
namespace Modeller.Icons;

/// <summary>A shape that knows the distance of any point from its edge; negative inside.</summary>
abstract record Shape(Vector2 Min, Vector2 Max)
{
    public abstract float Distance(Vector2 point);

    /// <summary>Reads a word and its numbers, for example "circle 32 32 25".</summary>
    public static Shape Parse(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // A missing number that a shape needs ends in an IndexOutOfRangeException, one of the two
        // kinds that PictureBook.Draw catches to report the drawing and line.
        float[] n = [.. words.Skip(1).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
        // A box is written as corner and size but kept as centre and half size: "box 11 29 42 29
        // 7" gets centre (32, 43.5), half (21, 14.5) and corner radius 7. Lines, curves and
        // polygons have their widths before the points, so that any number of points can follow.
        return words[0] switch
        {
            "circle" => new Oval(new(n[0], n[1]), new(n[2], n[2]), 0),
            "oval" => new Oval(new(n[0], n[1]), new(n[2], n[3]), n.ElementAtOrDefault(4)),
            "box" => new Box(new(n[0] + n[2] / 2, n[1] + n[3] / 2), new(n[2] / 2, n[3] / 2), n.ElementAtOrDefault(4), n.ElementAtOrDefault(5)),
            "line" => Stroke.Even(Points(n, 1), n[0]),
            "curve" => Stroke.Even(Paths.Smooth(Points(n, 1), closed: false), n[0]),
            "brush" => Stroke.Brush(Paths.Smooth(Points(n, 3), closed: false), n[0], n[1], n[2]),
            "arc" => Stroke.Even(Paths.Arc(new(n[0], n[1]), n[2], n[4], n[5]), n[3]),
            "poly" => new Outline(Points(n, 1), n[0]),
            "blob" => new Outline(Paths.Smooth(Points(n, 0), closed: true), 0),
            "star" => new Outline(Paths.Star(new(n[0], n[1]), n[2], n[3], (int)n[4], n.Length > 5 ? n[5] : -90), 1.5f),
            _ => throw new FormatException($"no shape is called \"{words[0]}\": circle, oval, box, line, curve, brush, arc, poly, blob, star"),
        };
    }

    /// <summary>
    /// An odd count leaves a last chunk of one number, and pair[1] then throws.
    /// </summary>
    static Vector2[] Points(float[] numbers, int from) =>
        [.. numbers.Skip(from).Chunk(2).Select(pair => new Vector2(pair[0], pair[1]))];
}

sealed record Oval(Vector2 Centre, Vector2 Radius, float Degrees)
    : Shape(Centre - new Vector2(MathF.Max(Radius.X, Radius.Y)), Centre + new Vector2(MathF.Max(Radius.X, Radius.Y)))
{
    public override float Distance(Vector2 point)
    {
        var p = Paths.Turn(point - Centre, -Degrees);
        // The value near is 1 on the edge, and dividing by the slope turns it into units. This is
        // exact for circles and an estimate for other ovals: with radius 25 and a point 30 away,
        // 1.2 * 0.2 / 0.048 gives 5. At the centre the slope vanishes, so the smaller radius
        // stands in.
        float near = (p / Radius).Length(), slope = (p / (Radius * Radius)).Length();
        return slope < 1e-6f ? -MathF.Min(Radius.X, Radius.Y) : near * (near - 1) / slope;
    }
}

sealed record Box(Vector2 Centre, Vector2 Half, float Round, float Degrees)
    : Shape(Centre - new Vector2(Half.Length()), Centre + new Vector2(Half.Length()))
{
    public override float Distance(Vector2 point) => Rounded(Paths.Turn(point - Centre, -Degrees), Half, Round);

    public static float Rounded(Vector2 fromCentre, Vector2 half, float round)
    {
        // Measures from an inner box that is smaller by the rounding. With half (21, 14.5) and
        // rounding 7, the sharp corner gives q = (7, 7) and a distance of 9.9 - 7 = 2.9, so it
        // lies outside.
        var q = Vector2.Abs(fromCentre) - half + new Vector2(round);
        return Vector2.Max(q, Vector2.Zero).Length() + MathF.Min(MathF.Max(q.X, q.Y), 0) - round;
    }
}

/// <summary>A line with round ends, whose width may change on its way.</summary>
sealed record Stroke(Vector2[] Points, float[] Radii)
    : Shape(Points.Aggregate(Vector2.Min) - new Vector2(Radii.Max()), Points.Aggregate(Vector2.Max) + new Vector2(Radii.Max()))
{
    public static Stroke Even(Vector2[] points, float width) => new(points, [.. points.Select(_ => width / 2)]);

    /// <summary>Three widths: at the start, in the middle and at the end.</summary>
    public static Stroke Brush(Vector2[] points, float start, float middle, float end) =>
        new(points, [.. points.Select((_, i) => WidthAt(2f * i / (points.Length - 1), start, middle, end) / 2)]);

    /// <summary>
    /// Here t runs from 0 at the start over 1 in the middle to 2 at the end; both sines are flat at
    /// 1, so the halves join without a kink.
    /// </summary>
    static float WidthAt(float t, float start, float middle, float end) =>
        t < 1 ? start + (middle - start) * MathF.Sin(t * MathF.PI / 2) : end + (middle - end) * MathF.Sin((2 - t) * MathF.PI / 2);

    public override float Distance(Vector2 point)
    {
        float best = float.MaxValue;
        for (int i = 0; i + 1 < Points.Length; i++)
        {
            Vector2 way = Points[i + 1] - Points[i], to = point - Points[i];
            // Clamping to the segment makes the ends round, and the tiny minimum avoids dividing
            // by zero where two points coincide.
            float t = Math.Clamp(Vector2.Dot(to, way) / MathF.Max(way.LengthSquared(), 1e-9f), 0, 1);
            best = MathF.Min(best, (to - way * t).Length() - float.Lerp(Radii[i], Radii[i + 1], t));
        }
        return best;
    }
}

/// <summary>A polygon, grown on all sides so that its corners are round.</summary>
sealed record Outline(Vector2[] Points, float Grown)
    : Shape(Points.Aggregate(Vector2.Min) - new Vector2(Grown), Points.Aggregate(Vector2.Max) + new Vector2(Grown))
{
    public override float Distance(Vector2 point)
    {
        float nearest = float.MaxValue;
        bool inside = false;
        // Starting j at the last point includes the side that closes the polygon.
        for (int i = 0, j = Points.Length - 1; i < Points.Length; j = i++)
        {
            Vector2 a = Points[i], b = Points[j], side = b - a, to = point - a;
            float t = Math.Clamp(Vector2.Dot(to, side) / MathF.Max(side.LengthSquared(), 1e-9f), 0, 1);
            nearest = MathF.Min(nearest, (to - side * t).LengthSquared());
            // Each side crossed to the right of the point flips the answer. Sides whose ends are
            // on the same side of the point's height are skipped first, so level ones never cause
            // a division by zero.
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X) inside = !inside;
        }
        return (inside ? -1 : 1) * MathF.Sqrt(nearest) - Grown;
    }
}

/// <summary>A shape of another picture, turned, made bigger or smaller and put elsewhere.</summary>
sealed record Moved(Shape Inner, Vector2 To, float Scale, float Degrees)
    : Shape(To - new Vector2(Reach(Inner) * Scale), To + new Vector2(Reach(Inner) * Scale))
{
    static float Reach(Shape shape) => Vector2.Max(Vector2.Abs(shape.Min - Drawing.Middle), Vector2.Abs(shape.Max - Drawing.Middle)).Length();

    /// <summary>
    /// Undoes the move in reverse, then scales the result back: at Scale 0.5, an inner distance of
    /// 4 is 2 here.
    /// </summary>
    public override float Distance(Vector2 point) =>
        Inner.Distance(Paths.Turn((point - To) / Scale, -Degrees) + Drawing.Middle) * Scale;
}
