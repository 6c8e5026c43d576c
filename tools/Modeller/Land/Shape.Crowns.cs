using static System.MathF;

namespace Modeller.Land;

/// <summary>One clump of leaves in a crown.</summary>
public readonly record struct Clump(Vector3 Centre, Vector3 Radius, float Light = 1)
{
    public bool Holds(Vector3 point) => ((point - Centre) / Radius).LengthSquared() < 0.8f;
}

public sealed partial class Shape
{
    /// <summary>
    /// Several clumps of leaves. Triangles inside another clump are left out. Flakes are single leaves that make the outline less regular.
    /// </summary>
    public void Crown(ReadOnlySpan<Clump> clumps, int fineness, float lumpy, Paint paint, int flakes = 0, float flat = 0.35f)
    {
        var all = clumps.ToArray();
        var lowest = all.Min(clump => clump.Centre.Y - clump.Radius.Y);
        var highest = all.Max(clump => clump.Centre.Y + clump.Radius.Y);
        for (int i = 0; i < all.Length; i++)
        {
            var (centre, radius, light) = all[i];
            // A clump is as dark as its own underside, and darker the lower it hangs.
            float rank = 0.86f + 0.16f * (centre.Y - lowest) / (highest - lowest);
            int first = Corners.Count;
            Ball(centre, radius, fineness, lumpy, paint * (light * rank), Dice.Next() > 0.5f ? i + 3 : i, flat);
            DropHidden(first, all, i);
            if (flakes > 0) Flakes(all, i, (int)(flakes * radius.X * radius.X), paint * (light * rank), flat);
        }
    }

    void DropHidden(int first, Clump[] clumps, int own)
    {
        Matrix4x4.Invert(place, out var back);
        int kept = first;
        for (int i = first; i < Corners.Count; i += 3)
        {
            if (Hidden(i)) continue;
            for (int k = 0; k < 3; k++) Corners[kept++] = Corners[i + k];
        }
        Corners.RemoveRange(kept, Corners.Count - kept);

        bool Hidden(int triangle)
        {
            for (int c = 0; c < clumps.Length; c++)
            {
                if (c == own) continue;
                int inside = 0;
                for (int k = 0; k < 3; k++) if (clumps[c].Holds(Vector3.Transform(Corners[triangle + k].Position, back))) inside++;
                if (inside == 3) return true;
            }
            return false;
        }
    }

    void Flakes(Clump[] clumps, int own, int count, Paint paint, float flat)
    {
        var (centre, radius, _) = clumps[own];
        for (int i = 0; i < count; i++)
        {
            float y = 1 - 1.5f * (i + 0.5f) / count, angle = i * 2.39996f + own, out_ = Sqrt(1 - y * y);
            var outward = new Vector3(Cos(angle) * out_, y, Sin(angle) * out_);
            var offset = outward.Y < 0 ? outward with { Y = outward.Y * (1 - flat) } : outward;
            var middle = centre + offset * radius * Dice.Between(0.93f, 0.99f);
            if (Hidden(middle)) continue;

            var side = Unit(Vector3.Cross(new(0.1f, 1, 0.05f), outward));
            var down = Unit(Vector3.Cross(outward, side) * -1 + side * Dice.Around(0.6f));
            side = Unit(Vector3.Cross(down, outward));
            float length = Dice.Between(0.22f, 0.38f) * Sqrt(radius.X);
            var lift = outward * length * 0.2f;
            var colour = paint.At(Curves.Step(-0.6f, 0.95f, y)) * Dice.Between(0.96f, 1.1f);
            Vector3 top = middle - down * length * 0.6f, tip = middle + down * length + lift;
            Vector3 left = middle - side * length * 0.5f + lift * 0.5f, right = middle + side * length * 0.5f + lift * 0.5f;
            Facing(top, left, tip, colour, outward);
            Facing(top, tip, right, colour * 1.06f, outward);
        }

        bool Hidden(Vector3 point)
        {
            for (int c = 0; c < clumps.Length; c++) if (c != own && clumps[c].Holds(point)) return true;
            return false;
        }
    }

    void Facing(Vector3 a, Vector3 b, Vector3 c, Vector3 colour, Vector3 normal)
    {
        if (Vector3.Dot(Vector3.Cross(b - a, c - a), normal) < 0) (b, c) = (c, b);
        Triangle(a, b, c, colour * 0.92f, colour, colour * 1.05f, normal);
    }

    /// <summary>
    /// A whole tree far away, on a trunk of two crossed triangles. The crown bulges by turns below and above, with shade between the bulges, so that
    /// it looks like several clumps and not like a ball.
    /// </summary>
    public void Speck(float thick, Vector3 centre, Vector3 radius, Vector3 bark, Paint leaves)
    {
        const int sides = 5;
        CrossedTrunk(thick, centre + Vector3.UnitY * radius.Y * 0.6f, bark);
        RoundAbout = centre;
        Vector3 top = centre + new Vector3(Dice.Around(0.3f), 1, Dice.Around(0.3f)) * radius;
        Vector3 foot = centre - Vector3.UnitY * radius.Y * 0.6f;
        Vector3[] low = Ring(new(1.1f, -0.32f), new(0.82f, -0.1f)), high = Ring(new(0.6f, 0.68f), new(0.88f, 0.36f));
        for (int i = 0; i < sides; i++)
        {
            int next = (i + 1) % sides;
            Vector3 a = low[i], b = low[next], c = high[i], d = high[next];
            Vector3 atA = Light(i, 0.46f, 0.2f), atB = Light(next, 0.46f, 0.2f), atC = Light(i, 0.62f, 0.9f), atD = Light(next, 0.62f, 0.9f);
            Triangle(c, top, d, atC, leaves.High, atD);
            Triangle(a, c, d, atA, atC, atD);
            Triangle(a, d, b, atA, atD, atB);
            Triangle(b, foot, a, atB, leaves.Low, atA);
        }

        Vector3 Light(int corner, float even, float odd) => leaves.At(corner % 2 == 0 ? even : odd);

        // How far out and how high every other corner lies.
        Vector3[] Ring(Vector2 even, Vector2 odd) => [.. Enumerable.Range(0, sides).Select(k =>
        {
            var corner = k % 2 == 0 ? even : odd;
            float angle = k * Tau / sides, reach = corner.X * Dice.Between(0.9f, 1.08f);
            return centre + new Vector3(Cos(angle) * reach, corner.Y + Dice.Around(0.1f), Sin(angle) * reach) * radius;
        })];
    }

    /// <summary>The same for a tree whose crown lies in flat clumps above one another, each a low tent. The first one is the top.</summary>
    public void FlatSpeck(float thick, ReadOnlySpan<Clump> clumps, Vector3 bark, Paint leaves)
    {
        var tip = clumps[0].Centre;
        CrossedTrunk(thick, tip, bark);
        foreach (var (centre, radius, light) in clumps)
        {
            int sides = centre == tip ? 5 : 4;
            RoundAbout = centre - new Vector3(0, radius.X, 0);
            var rim = new Vector3[sides];
            for (int i = 0; i < sides; i++)
            {
                float angle = i * Tau / sides + centre.X;
                rim[i] = centre + new Vector3(Cos(angle), Dice.Around(0.25f), Sin(angle)) * radius * Dice.Between(0.9f, 1.1f);
            }
            var top = centre + new Vector3(Dice.Around(0.3f), 1, Dice.Around(0.3f)) * radius;
            for (int i = 0; i < sides; i++) Triangle(rim[(i + 1) % sides], rim[i], top, leaves.At(0.5f) * light, leaves.At(0.5f) * light, leaves.High * light);
            RoundAbout = null;
            for (int i = 2; i < sides; i++) Triangle(rim[0], rim[i - 1], rim[i], leaves.Low * light);
        }
    }

    /// <summary>
    /// Plants are seen from both sides. One triangle would vanish for whoever stands beside it, and the crown would hover. It lies in the shade of
    /// the crown, or pale bark would glare from afar.
    /// </summary>
    void CrossedTrunk(float thick, Vector3 tip, Vector3 bark)
    {
        Vector3 foot = bark * 0.85f, shaded = bark * 0.4f;
        Triangle(new(-thick, 0, thick), tip, new(thick, 0, -thick), foot, shaded, foot, Vector3.UnitY);
        Triangle(new(-thick, 0, -thick), tip, new(thick, 0, thick), foot, shaded, foot, Vector3.UnitY);
    }
}
