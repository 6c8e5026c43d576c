/*
 * Builds thin shapes as lenses: an outline of no thickness, with a raised middle on both faces.
 * The methods that read a line work out outlines, paints and joint weights, and all end in the Add
 * that takes an outline, which cuts the facets and decides about mirroring. Plates and ridges
 * first ask OnBack for a place and directions on the body's upper surface, so the body must have
 * its shape before they are added. Weights are passed as a function of place, so that a fin can
 * either bend or stay stiff.
 */
namespace Modeller.Creatures;

/// <summary>Flat things with a paler rim: plates, flippers, feathers, combs.</summary>
static class Fins
{
    /// <summary>"fin JOINT c=colour edge=colour t=thickness : outline"</summary>
    public static void Add(Sculpture sculpture, Line line)
    {
        var anatomy = sculpture.Anatomy;
        int joint = anatomy.Skeleton[line.Arguments[0]];
        float size = line.Has("fixed") ? 1 : anatomy.Growth.Crest;
        var root = anatomy.Grown(joint, line.Points[0].Place);
        float scale = size * (!anatomy.IsHuman && anatomy.OnHead(joint) ? anatomy.Growth.Head : 1);
        // Growth moves the first point alone; the others keep their offsets from it, scaled. At a
        // scale of 1.5, a point .2 from the first ends up .3 from it, so the fin stays attached
        // there.
        Vector3[] outline = [.. line.Points.Select(p => root + (p.Place - line.Points[0].Place) * scale)];
        string colour = line.Text("c", "side");
        var weights = line.Has("chain") ? Chained(anatomy, line.Text("chain", "").Split(',')) : _ => Weights.Of(joint);
        Add(sculpture, outline, line.Number("t", .08f) * scale, anatomy.Palette[colour], anatomy.Palette[line.Text("edge", colour)], weights);
    }

    // A flipper bends where its joints are.
    static Func<Vector3, Weights> Chained(Anatomy anatomy, string[] names)
    {
        int[] joints = [.. names.Select(name => anatomy.Skeleton[name])];
        return place =>
        {
            // Two joints are always read below, so a chain must name at least two.
            var near = joints.OrderBy(joint => Vector3.Distance(anatomy.Skeleton[joint].Place, place)).Take(2).ToArray();
            float a = Vector3.Distance(anatomy.Skeleton[near[0]].Place, place), b = Vector3.Distance(anatomy.Skeleton[near[1]].Place, place);
            // The share is 0 at the nearest joint and .5 half way, so nothing jumps where the two
            // change places. With distances 1 and 3 it is 1 / (1 + 9) = .1. The lower limit
            // prevents 0 / 0.
            return Weights.Between(near[0], near[1], a * a / MathF.Max(1e-6f, a * a + b * b));
        };
    }

    /// <summary>A lens over an outline. In the middle of the body there is one, else a pair; a single one is never mirrored.</summary>
    public static void Add(Sculpture sculpture, Vector3[] outline, float thickness, Paint colour, Paint edge, Func<Vector3, Weights> weights, bool single = false)
    {
        // Facets fan out from this mean of the corners, so each edge should be visible from it. An
        // empty outline throws here.
        var middle = outline.Aggregate((a, b) => a + b) / outline.Length;
        Vector3 normal = default;
        // Summing the cross products gives one normal even for an outline that is not quite flat.
        // The order of the corners decides which way it points.
        for (int i = 0; i < outline.Length; i++) normal += Vector3.Cross(outline[i] - middle, outline[(i + 1) % outline.Length] - middle);
        normal = normal.Normalised() * thickness;

        // The comparison is exact: one corner slightly off the middle gives a mirrored pair.
        single |= outline.All(p => p.X == 0);
        void Facet(Vector3 a, Vector3 b, Vector3 c, Paint paint, int face)
        {
            // Swapping two corners turns the triangle round, so that the face on the other side
            // also looks outwards.
            if (face < 0) (b, c) = (c, b);
            Vertex Corner(Vector3 place) => Sculpture.Corner(place, weights(place));
            if (single) sculpture.Add(Corner(a), Corner(b), Corner(c), paint);
            else sculpture.AddBoth(Corner(a), Corner(b), Corner(c), paint);
        }

        // A rim costs three triangles per edge and face instead of one, so it is left out where it
        // would have the same paint or the model is coarse.
        bool rim = edge != colour && !sculpture.Coarse;
        foreach (int face in (ReadOnlySpan<int>)[-1, 1])
            for (int i = 0; i < outline.Length; i++)
            {
                Vector3 a = outline[i], b = outline[(i + 1) % outline.Length];
                if (!rim)
                {
                    Facet(a, b, middle + normal * face, colour, face);
                    continue;
                }
                // Only .3 of the way in, the surface already has .8 of its full height: a steep
                // rim around a nearly flat field.
                Vector3 innerA = Vector3.Lerp(a, middle, .3f) + normal * face * .8f, innerB = Vector3.Lerp(b, middle, .3f) + normal * face * .8f;
                Facet(a, b, innerB, edge, face);
                Facet(a, innerB, innerA, edge, face);
                Facet(innerA, innerB, middle + normal * face, colour, face);
            }
    }

    /// <summary>"plates count z0 z1 size gap=half distance lean=outwards": two staggered rows of shields, the largest in the middle.</summary>
    public static void AddPlates(Sculpture sculpture, Line line)
    {
        const float deepest = .2f; // below the spine

        var anatomy = sculpture.Anatomy;
        int count = (int)line.Number(0);
        float z0 = line.Number(1), z1 = line.Number(2), gap = line.Number("gap", .16f);
        (float Along, float Up)[] shield = [(.17f, 0), (.41f, .42f), (.27f, .8f), (-.05f, 1.3f), (-.3f, .76f), (-.41f, .38f), (-.17f, 0)];
        for (int i = 0; i < count; i++)
        {
            float along = (i + .5f) / count, z = float.Lerp(z0, z1, along);
            // The sine runs from .04 to .96 of its half turn, so sizes go from about .35 at the
            // ends to 1 in the middle, and the power never gets a negative base.
            float size = line.Number(3) * anatomy.Growth.Crest * (.3f + .7f * MathF.Pow(MathF.Sin(MathF.PI * Math.Clamp(along * .92f + .04f, 0, 1)), 1.3f));
            // Each turn moves the plate a fifth closer to the spine, .16, .128, .102 and so on,
            // until the back there is at most .2 lower than the spine.
            float aside = gap;
            while (anatomy.Body.Top(0, z) - anatomy.Body.Top(aside, z) > deepest) aside *= .8f; // the tail is narrow
            var (root, up, forward) = OnBack(anatomy, aside, z, line.Number("lean", .2f));
            root.Y -= .1f * size;
            Vector3[] outline = [.. shield.Select(p => root + (forward * p.Along + up * p.Up) * size)];
            var weights = anatomy.WeightsAt(anatomy.Body, root - up * .15f);
            if (i % 2 == 1)
            {
                // Mirroring turns the outline's winding round, and reversing the corners turns it
                // back. The weights must change sides too, or the plate would follow the joints of
                // the other side.
                outline = [.. outline.Select(p => p * new Vector3(-1, 1, 1)).Reverse()];
                weights = anatomy.Skeleton.Mirrored(weights);
            }
            Add(sculpture, outline, .09f * size, anatomy.Palette["plate"], anatomy.Palette["edge"], _ => weights, single: true);
        }
    }

    /// <summary>"ridge count z0 z1 size c=colour edge=colour": a comb of pointed scales along the spine, leaning back.</summary>
    public static void AddRidge(Sculpture sculpture, Line line)
    {
        var anatomy = sculpture.Anatomy;
        int count = (int)line.Number(0);
        string colour = line.Text("c", "mark");
        // Coarse models skip every other scale, while those left keep their place and size, as
        // both come from the full count.
        for (int i = 0; i < count; i += sculpture.Coarse ? 2 : 1)
        {
            float along = (i + .5f) / count, z = float.Lerp(line.Number(1), line.Number(2), along);
            // A skew below 1 moves the largest scale towards z0: with .8 it stands at about .42 of
            // the way, not .5.
            float size = line.Number(3) * anatomy.Growth.Crest * (.45f + .55f * MathF.Sin(MathF.PI * MathF.Pow(along, line.Number("skew", .8f)))) * (anatomy.Saddle?.CombAt(z) ?? 1);
            var (root, up, forward) = OnBack(anatomy, 0, z);
            root -= up * .15f * size;
            var lean = (up - forward * line.Number("lean", .6f)).Normalised();
            Vector3[] outline = [root + forward * .32f * size, root + forward * .1f * size + lean * .6f * size, root + lean * 1.15f * size, root - forward * .34f * size];
            var weights = anatomy.WeightsAt(anatomy.Body, root);
            // Corners at exactly 0 make Add build one lens instead of two that coincide.
            Add(sculpture, [.. outline.Select(p => p with { X = 0 })], .1f * size, anatomy.Palette[colour], anatomy.Palette[line.Text("edge", colour)], _ => weights);
        }
    }

    static (Vector3 Place, Vector3 Up, Vector3 Forward) OnBack(Anatomy anatomy, float x, float z, float lean = 0)
    {
        // The rise is measured from .2 behind to .2 ahead, hence the division by .4.
        float slope = (anatomy.Body.Top(0, z + .2f) - anatomy.Body.Top(0, z - .2f)) / .4f;
        return (new(x, anatomy.Body.Top(x, z), z), new Vector3(lean, 1, -slope * .7f).Normalised(), new Vector3(0, slope, 1).Normalised());
    }
}
