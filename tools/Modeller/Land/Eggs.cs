/*
 * Builds a painted egg from rings of triangles, as one part or broken into shards. Egg lays the
 * grid with Surface, asks the function from Breaks which shard each triangle falls to, and colours
 * the corners with the function from Drawing; for a broken egg Line then adds the inner skin and
 * the edge. The outer faces of a shard must all be in its list before Line can tell where its
 * border runs.
 */
using static System.MathF;

namespace Modeller.Land;

/// <summary>
/// An egg with a drawing on its shell. Where its description says so the shell lies in shards, each a part that can be pushed outwards:
/// the first two are the cup that stays in the nest.
/// </summary>
static class Eggs
{
    /// <summary>
    /// Shards 0 and 1 are the cups and the others start at this index, so a broken egg needs more
    /// than two.
    /// </summary>
    const int cups = 2;
    const float middle = 0.44f, inside = 0.95f;

    static readonly Paint skin = Paint.Of("#E8C8A0", "#FFF2DC");

    public static void Egg(Bench bench)
    {
        float high = bench.Wish.Number("height", 1.1f);
        var centre = new Vector3(0, high * middle, 0);
        int sides = bench.Fine ? 100 : bench.Coarse ? 10 : 24, rows = bench.Fine ? 68 : bench.Coarse ? 7 : 16;
        int shards = (int)bench.Wish.Number("shards", 1);
        if (shards > 1 && !bench.Fine) return; // shards of different fineness would not fit together

        var pieces = Enumerable.Range(0, shards).Select(i => shards == 1 ? bench.Part(bench.Wish.Name) : bench.Part($"Shell {i}", centre)).ToArray();
        foreach (var piece in pieces)
        {
            piece.Gloss = 0.6f;
            piece.RoundAbout = centre;
            piece.Roundness = 1;
        }

        var paint = Drawing(bench.Wish, high);
        var breaks = Breaks(shards, high);
        var faces = pieces.Select(_ => new List<(Vector3 A, Vector3 B, Vector3 C)>()).ToArray();
        for (int row = 0; row < rows; row++)
            for (int k = 0; k < sides; k++)
            {
                // Wrapping s gives shared corners exactly equal coordinates, also across the seam.
                // Line depends on that when it looks up edges.
                Vector3 At(int r, int s) => Surface(r / (float)rows, (s % sides + (r % 2) * 0.5f) * Tau / sides, high);
                Vector3 a = At(row, k), b = At(row, k + 1), c = At(row + 1, k + 1), d = At(row + 1, k);
                bool isShifted = row % 2 == 1; // cut along the short diagonal, or the drawing smears
                // In an even row b and d lie half a step apart, a and c one and a half, so the cut
                // joins b and d; in an odd row a and c are the near ones.
                Put(a, d, isShifted ? c : b);
                Put(isShifted ? a : d, c, b);
            }
        for (int i = 0; i < shards; i++)
        {
            foreach (var (a, b, c) in faces[i]) pieces[i].Triangle(a, b, c, paint(a), paint(b), paint(c));
            if (shards > 1) Line(pieces[i], faces[i], centre, high);
        }
        if (shards > 1) bench.Mark("DisplacementOrigin", centre);

        void Put(Vector3 a, Vector3 b, Vector3 c)
        {
            // At the poles a ring shrinks to a point, and the triangles left without area are
            // dropped here.
            if (Vector3.Cross(b - a, c - a).LengthSquared() > 1e-12f) faces[breaks((a + b + c) / 3)].Add((a, b, c));
        }
    }

    static Vector3 Surface(float t, float angle, float high)
    {
        // t runs from 0 at the foot to 1 at the top. The last factor falls from 1.13 to 0.83,
        // which puts the widest place below the middle; at t = 0.5 the radius is 0.385 * 0.98 =
        // 0.377 of the height.
        float radius = high * 0.385f * Sin(PI * t) * (1.13f - 0.3f * t);
        return new(Cos(angle) * radius, high * (0.5f - 0.5f * Cos(PI * t)), Sin(angle) * radius);
    }

    /// <summary>Which shard a place of the shell belongs to: the nearest of some points, with borders as jagged as shell breaks.</summary>
    static Func<Vector3, int> Breaks(int shards, float high)
    {
        if (shards == 1) return _ => 0;

        var points = new Vector3[shards];
        int upper = shards - cups;
        for (int i = 0; i < upper; i++)
        {
            // With 8 shards, 6 points climb from t = 0.58 to 0.96, each turned on by about 137.5
            // degrees, so that none stands right above another.
            float t = 0.42f + 0.56f * Sqrt((i + 0.5f) / upper), angle = i * 2.39996f;
            points[cups + i] = Surface(t, angle, high);
        }
        return at =>
        {
            var shifted = at + new Vector3(Ripples.At(at.Y * 14, at.Z * 14, 1), Ripples.At(at.X * 14, at.Z * 14, 2),
                Ripples.At(at.X * 14, at.Y * 14, 3)) * 0.055f * high;
            // The whole multiples 7 and 3 let the rim meet itself where the angle jumps from PI to
            // -PI. It stays between 0.23 and 0.45 of the height.
            float rim = high * (0.34f + 0.07f * Sin(Atan2(at.Z, at.X) * 7) + 0.04f * Sin(Atan2(at.Z, at.X) * 3 + 1));
            if (shifted.Y < rim) return shifted.X < 0 ? 0 : 1;
            return Enumerable.Range(cups, upper).MinBy(i => Vector3.DistanceSquared(points[i], shifted));
        };
    }

    /// <summary>The pale skin within a shard, and its broken edge.</summary>
    static void Line(Shape piece, List<(Vector3 A, Vector3 B, Vector3 C)> faces, Vector3 centre, float high)
    {
        Vector3 In(Vector3 p) => centre + (p - centre) * inside;
        Vector3 Pale(Vector3 p) => skin.At(p.Y / high);
        var edges = new HashSet<(Vector3, Vector3)>();
        foreach (var (a, b, c) in faces)
        {
            edges.UnionWith([(a, b), (b, c), (c, a)]);
            var inward = Shape.Unit(centre - (a + b + c) / 3);
            // Cleared only after Egg has drawn the outer faces around the centre; the inner skin
            // is given its direction by inward.
            piece.RoundAbout = null;
            piece.Triangle(In(a), In(c), In(b), Pale(a), Pale(c), Pale(b), inward);
        }
        piece.Gloss = 0.1f;
        // Neighbours run along their common edge in opposite directions, so an edge whose reverse
        // is missing lies on the border.
        foreach (var (a, b) in edges)
            if (!edges.Contains((b, a))) piece.Quad(b, a, In(a), In(b), skin.High, skin.High);
    }

    /// <summary>The colour of every place of the shell. Its drawing is one of speckles, leaves, waves, diamonds and embers.</summary>
    static Func<Vector3, Vector3> Drawing(Description wish, float high)
    {
        Paint shell = wish.Paint("shell"), marks = wish.Paint("marks");
        string drawing = wish.Text("drawing", "speckles");
        var spots = Enumerable.Range(0, 64).Select(i =>
            (Place: Surface(0.06f + 0.88f * i / 63, i * 2.39996f, 1),
                Radius: 0.018f + 0.05f * Curves.Chance(new(i, wish.Seed, 5)) * Curves.Chance(new(i, 3, wish.Seed)))).ToArray();
        return at =>
        {
            float y = at.Y / high, angle = Atan2(at.Z, at.X);
            var p = at / high;
            float rough = (Ripples.At(p.X * 6 + 9, p.Y * 6, wish.Seed) + Ripples.At(p.Z * 6 + 3, p.Y * 6 + 5, wish.Seed)) * 0.7f;
            float fine = (Ripples.At(p.X * 17 + 2, p.Y * 17, wish.Seed) + Ripples.At(p.Z * 17, p.Y * 17 + 7, wish.Seed)) * 0.7f;
            // An unknown word gets speckles. The patterns have to meet at the seam of the angle:
            // 3.5 is not whole, but a full turn moves its sine by 7 PI, which only flips the sign,
            // and Abs drops that.
            float share = drawing switch
            {
                "leaves" => Curves.Step(0.35f, 0.6f, Sin(angle * 6 + Sin(y * 9) * 1.6f) * Sin(y * 19 + rough) + fine * 0.15f),
                "waves" => Curves.Step(0.25f, 0.7f, Sin(y * 30 + Sin(angle * 5) * 1.7f + rough * 0.8f)),
                "diamonds" => 1 - Curves.Step(0.12f, 0.34f, Min(Abs(Sin(angle * 3.5f + y * 8)), Abs(Sin(angle * 3.5f - y * 8)))),
                "embers" => 1 - Curves.Step(0.03f, 0.2f, Abs(rough + fine * 0.3f)),
                _ => spots.Max(spot => Curves.Step(spot.Radius + 0.014f, spot.Radius - 0.012f, Vector3.Distance(p, spot.Place) + rough * 0.03f)),
            };
            return shell.Toward(marks, share).At(y) * (1 + fine * 0.05f);
        };
    }
}
