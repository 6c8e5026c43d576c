namespace Modeller.Creatures;

/// <summary>A ball on a string: a joint with the flesh around it. Cones between the beads make a limb, neck or tail.</summary>
readonly record struct Bead(Vector3 Place, float Radius, float Width, int Joint)
{
    const int piecesPerBone = 3;

    public static IEnumerable<(Cone Cone, int Joint, bool Linked)> Straight(List<Bead> beads)
    {
        for (int i = 0; i + 1 < beads.Count; i++)
            yield return (new(beads[i].Place, beads[i + 1].Place, beads[i].Radius, beads[i + 1].Radius, (beads[i].Width + beads[i + 1].Width) / 2), beads[i].Joint, false);
    }

    /// <summary>A smooth curve through the beads, so that necks and tails show no knot at each joint.</summary>
    public static IEnumerable<(Cone Cone, int Joint, bool Linked)> Flowing(List<Bead> beads)
    {
        for (int i = 0; i + 1 < beads.Count; i++)
        {
            var (a, b) = (beads[i], beads[i + 1]);
            var before = i > 0 ? beads[i - 1] : a with { Place = a.Place * 2 - b.Place };
            var after = i + 2 < beads.Count ? beads[i + 2] : b with { Place = b.Place * 2 - a.Place, Radius = b.Radius * .7f };
            for (int piece = 0; piece < piecesPerBone; piece++)
            {
                float from = piece / (float)piecesPerBone, to = (piece + 1f) / piecesPerBone;
                var (start, startRadius) = Between(before, a, b, after, from);
                var (end, endRadius) = Between(before, a, b, after, to);
                yield return (new(start, end, startRadius, endRadius, float.Lerp(a.Width, b.Width, (from + to) / 2)), a.Joint, i + piece > 0);
            }
        }
    }

    static (Vector3 Place, float Radius) Between(Bead a, Bead b, Bead c, Bead d, float t)
    {
        float Curve(float p, float q, float r, float s) =>
            .5f * (2 * q + (r - p) * t + (2 * p - 5 * q + 4 * r - s) * t * t + (3 * q - p - 3 * r + s) * t * t * t);
        var place = new Vector3(0, Curve(a.Place.Y, b.Place.Y, c.Place.Y, d.Place.Y), Curve(a.Place.Z, b.Place.Z, c.Place.Z, d.Place.Z));
        return (place, MathF.Max(.01f, Curve(a.Radius, b.Radius, c.Radius, d.Radius)));
    }
}
