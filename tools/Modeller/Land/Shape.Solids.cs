/*
 * Builds the regular solids: boxes, beams, tubes and lathe work. Each computes its corners in the
 * shape's own space and passes them to Quad or Triangle in the order that makes faces look
 * outward, so reordering corners turns faces inside out. Box, Beam and Tube draw from the shared
 * Dice, so adding or removing one changes the random values of whatever follows. Turned draws
 * nothing and repeats exactly. Tube keeps only the ring before the current one and closes its ends
 * through Lid on request.
 */
using static System.MathF;

namespace Modeller.Land;

public sealed partial class Shape
{
    /// <summary>A box by its centre and full size. Every face has a shade of its own, so that flat walls do not look dead.</summary>
    public void Box(Vector3 centre, Vector3 size, Paint paint, float yaw = 0, float pitch = 0, float roll = 0, float taper = 1)
    {
        var turn = Matrix4x4.CreateFromYawPitchRoll(yaw, pitch, roll);
        Vector3 Corner(float x, float y, float z)
        {
            // Only the upper corners narrow, in x and z, so taper 0.5 gives a top half as wide and
            // half as deep as the foot.
            float narrow = y > 0 ? taper : 1;
            return centre + Vector3.Transform(new Vector3(x * narrow, y, z * narrow) * size / 2, turn);
        }
        // The corners a to d go round the bottom, and e to h stand above them in the same order.
        Vector3 a = Corner(-1, -1, -1), b = Corner(1, -1, -1), c = Corner(1, -1, 1), d = Corner(-1, -1, 1);
        Vector3 e = Corner(-1, 1, -1), f = Corner(1, 1, -1), g = Corner(1, 1, 1), h = Corner(-1, 1, 1);
        Side(b, a, e, f);
        Side(c, b, f, g);
        Side(d, c, g, h);
        Side(a, d, h, e);
        Quad(h, g, f, e, paint.High * 1.05f, paint.High * 1.05f);
        Quad(a, b, c, d, paint.Low * 0.7f, paint.Low * 0.7f);

        void Side(Vector3 p, Vector3 q, Vector3 r, Vector3 s)
        {
            float light = Dice.Between(0.93f, 1.05f);
            Quad(p, q, r, s, paint.Low * light, paint.High * light);
        }
    }

    /// <summary>Squared timber with worn edges from one point to another; wide across, high upwards.</summary>
    public void Beam(Vector3 from, Vector3 to, float wide, float high, Paint paint, float taper = 1)
    {
        var along = Unit(to - from);
        // A beam within about 18 degrees of upright would run almost along UnitY and give no
        // usable cross product, so UnitZ steps in. For a beam straight up, wide then lies along x
        // and high along z.
        var side = Unit(Vector3.Cross(Abs(along.Y) > 0.95f ? Vector3.UnitZ : Vector3.UnitY, along));
        var up = Vector3.Cross(along, side);
        const float Edge = 0.72f;
        // A square with its corners cut off, starting at the bottom edge; even steps are the broad
        // faces and odd ones the narrow worn edges, which are painted lighter.
        ReadOnlySpan<Vector2> outline = [new(-Edge, -1), new(Edge, -1), new(1, -Edge), new(1, Edge), new(Edge, 1), new(-Edge, 1), new(-1, Edge),
            new(-1, -Edge)];
        float light = Dice.Between(0.93f, 1.06f);
        for (int i = 0; i < 8; i++)
        {
            var (p, q) = (outline[i], outline[(i + 1) % 8]);
            Vector3 Offset(Vector2 o) => (side * o.X * wide + up * o.Y * high) / 2;
            float shade = light * (i % 2 == 1 ? 1.1f : i == 0 ? 0.82f : 1);
            Vector3 a = from + Offset(p), b = from + Offset(q), c = to + Offset(q) * taper, d = to + Offset(p) * taper;
            Vector3 low = paint.Low * shade, top = paint.High * shade;
            Triangle(a, b, c, low, low, top);
            Triangle(a, c, d, low, top, top);
            // The ends are fans from outline[0]. Edges 0 and 7 touch that point and would give
            // empty triangles, which leaves six for each end.
            if (i is 0 or 7) continue;
            Triangle(from + Offset(outline[0]), b, a, paint.High * 1.12f);
            Triangle(to + Offset(outline[0]) * taper, d, c, paint.High * 1.12f);
        }
    }

    /// <summary>A round tube along points, each with its own radius; flare spreads its foot like roots.</summary>
    public void Tube(ReadOnlySpan<Vector3> points, ReadOnlySpan<float> radii, int sides, Paint paint, float flare = 0, bool closed = false)
    {
        // One turn serves all the rings, so the tube does not twist.
        float turn = Dice.Between(0, Tau);
        var before = new Vector3[sides];
        var ring = new Vector3[sides];
        // One reference for the whole tube keeps neighbouring rings lined up. It is chosen from
        // first point to last, so a tube running mainly along z uses x instead.
        var reference = Abs(Unit(points[^1] - points[0]).Z) > 0.9f ? Vector3.UnitX : Vector3.UnitZ;
        for (int i = 0; i < points.Length; i++)
        {
            // An inner ring is set square to the line between its two neighbours, which softens
            // bends; the end rings have just one section to follow.
            var along = Unit(points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]);
            var side = Unit(Vector3.Cross(along, reference));
            var up = Vector3.Cross(side, along);
            for (int k = 0; k < sides; k++)
            {
                // Only even corners of the first ring spread: radius 1 with flare 0.35 puts them
                // at 1.35. With an odd number of sides the last corner and the first both spread.
                float angle = turn + k * Tau / sides, root = i == 0 && k % 2 == 0 ? 1 + flare : 1;
                ring[k] = points[i] + (side * Cos(angle) + up * Sin(angle)) * radii[i] * root;
            }
            for (int k = 0; k < sides && i > 0; k++)
            {
                int next = (k + 1) % sides;
                float shade = k % 2 == 0 ? 1 : 0.93f;
                var low = paint.At((i - 1f) / (points.Length - 1)) * shade;
                // The paint is shared out by ring number, not by length, so unevenly spaced points
                // stretch the gradient.
                var high = paint.At(i / (points.Length - 1f)) * shade;
                Triangle(before[k], ring[k], ring[next], low, high, high);
                Triangle(before[k], ring[next], before[next], low, high, low);
            }
            if (closed && i == 0) Lid(points[0], ring, false, paint.Low);
            if (closed && i == points.Length - 1) Lid(points[i] + along * radii[i] * 0.15f, ring, true, paint.High * 1.1f);
            // The values must be copied, as the next round overwrites ring.
            ring.CopyTo(before, 0);
        }
    }

    /// <summary>
    /// A fan round the centre. Rings run the same way at both ends, so above reverses the corner
    /// order to make each lid face outward.
    /// </summary>
    void Lid(Vector3 centre, Vector3[] ring, bool above, Vector3 colour)
    {
        for (int k = 0; k < ring.Length; k++)
        {
            var (a, b) = (ring[k], ring[(k + 1) % ring.Length]);
            if (above) Triangle(a, centre, b, colour);
            else Triangle(b, centre, a, colour);
        }
    }

    /// <summary>Turned on a lathe about the upright axis: each step is a radius and a height.</summary>
    public void Turned(Vector3 foot, ReadOnlySpan<Vector2> outline, int sides, Paint paint, bool faceted = true)
    {
        // The outline must run from foot to top: falling heights turn the walls inward, and equal
        // first and last heights leave nothing to divide by. The ends stay open unless the outline
        // itself closes in on the axis.
        float low = outline[0].Y, high = outline[^1].Y;
        for (int i = 0; i + 1 < outline.Length; i++)
        {
            var (from, to) = (outline[i], outline[i + 1]);
            Vector3 lower = paint.At((from.Y - low) / (high - low)), upper = paint.At((to.Y - low) / (high - low));
            for (int k = 0; k < sides; k++)
            {
                float shade = faceted && k % 2 == 1 ? 0.95f : 1;
                Vector3 Point(Vector2 step, int corner)
                {
                    float angle = corner * Tau / sides;
                    return foot + new Vector3(Cos(angle) * step.X, step.Y, Sin(angle) * step.X);
                }
                // Corner k + 1 may equal sides, a full turn, which meets corner 0 again and closes
                // the wall.
                Vector3 a = Point(from, k), b = Point(from, k + 1), c = Point(to, k + 1), d = Point(to, k);
                Triangle(a, d, c, lower * shade, upper * shade, upper * shade);
                Triangle(a, c, b, lower * shade, upper * shade, lower * shade);
            }
        }
    }
}
