/*
 * Builds pointed things as tubes that narrow from a root to a tip. The methods that read a line
 * work out places, radii, paints and weights, and hand them to the Add that takes a list of
 * points, which makes the facets and decides between one tube and a mirrored pair. The tube gets
 * no cap at its root, so horns, studs and teeth start a little inside the body. Each tube has a
 * single set of weights and therefore never bends.
 */
namespace Modeller.Creatures;

/// <summary>Pointed things: horns, claws, spikes, armour, teeth.</summary>
static class Horns
{
    /// <summary>"horn JOINT c=colour tip=colour n=sides : x y z radius | ..." from the root, which lies in the body, to the tip.</summary>
    public static void Add(Sculpture sculpture, Line line)
    {
        var anatomy = sculpture.Anatomy;
        if (sculpture.Coarse && line.Has("fine")) return;

        int joint = anatomy.Skeleton[line.Arguments[0]];
        float length = line.Has("fine") ? 1 : anatomy.Growth.Horns, size = !anatomy.IsHuman && anatomy.OnHead(joint) ? anatomy.Growth.Head : 1;
        var root = anatomy.Grown(joint, line.Points[0].Place);
        // Each point needs a fourth number, its radius. Length grows in full but thickness by the
        // square root, so a horn four times as long is only twice as thick.
        var points = line.Points.Select(p => (root + (p.Place - line.Points[0].Place) * length * size, p[3] * size * MathF.Sqrt(length))).ToList();
        string colour = line.Text("c", "horn");
        Add(sculpture, points, (int)line.Number("n", 6), anatomy.Palette[colour], anatomy.Palette[line.Text("tip", colour)], Weights.Of(joint));
    }

    /// <summary>A tube that narrows; a last radius of 0 makes a tip. In the middle of the body there is one, else a pair.</summary>
    public static void Add(Sculpture sculpture, List<(Vector3 Place, float Radius)> points, int sides, Paint from, Paint to, Weights weights)
    {
        if (sculpture.Coarse) sides = 3;
        var direction = (points[^1].Place - points[0].Place).Normalised();
        // The cross product with an almost parallel axis would nearly vanish, so a tube that
        // points sideways is measured against Y instead of X.
        var across = Vector3.Cross(direction, MathF.Abs(direction.X) > .8f ? Vector3.UnitY : Vector3.UnitX).Normalised();
        var other = Vector3.Cross(direction, across);
        Vector3 Point(int ring, int side)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            return points[ring].Place + (across * cos + other * sin) * points[ring].Radius;
        }

        // One point off the exact middle is enough to make a pair.
        bool single = points.All(p => p.Place.X == 0);
        void Facet(Vector3 a, Vector3 b, Vector3 c, Paint paint, float shade)
        {
            if (single) sculpture.Add(a, b, c, paint, weights, .35f, shade);
            else sculpture.AddBoth(a, b, c, paint, weights, .35f, shade);
        }

        for (int ring = 0; ring + 1 < points.Count; ring++)
            for (int side = 0; side < sides; side++)
            {
                // The last section gets the full tip colour: four points make three sections, at
                // 0, .5 and 1. With two points the division would be 0 / 0, so the root's colour
                // is used.
                var paint = points.Count < 3 ? from : from.Toward(to.Colour, ring / (points.Count - 2f));
                float shade = ring == 0 ? .9f : 1;
                Facet(Point(ring, side), Point(ring, side + 1), Point(ring + 1, side + 1), paint, shade);
                // At a tip of radius 0 the two upper corners coincide, and this second triangle
                // would have no area.
                if (points[ring + 1].Radius > 0) Facet(Point(ring, side), Point(ring + 1, side + 1), Point(ring + 1, side), paint, shade);
            }
    }

    /// <summary>"studs rows x0 x1 count z0 z1 size h=height fine=1": armour on the back, in staggered rows. Fine ones are only seen from near.</summary>
    public static void AddStuds(Sculpture sculpture, Line line)
    {
        if (sculpture.Coarse && line.Has("fine")) return;

        var anatomy = sculpture.Anatomy;
        // Coarse models get half as many studs, each 1.5 times the size, to cover about the same
        // stretch. The division drops the remainder, so a count of 1 gives none.
        int rows = (int)line.Number(0), count = (int)line.Number(3) / (sculpture.Coarse ? 2 : 1);
        float x0 = line.Number(1), x1 = line.Number(2), z0 = line.Number(4), z1 = line.Number(5), size = line.Number(6) * (sculpture.Coarse ? 1.5f : 1);
        for (int row = 0; row < rows; row++)
            for (int i = 0; i < count; i++)
            {
                // Odd rows are shifted by almost half a gap: with four studs the first stands at
                // .125 in even rows and at .0125 in odd ones.
                float along = (i + (row % 2 == 0 ? .5f : .05f)) / count;
                float x = rows == 1 ? x0 : float.Lerp(x0, x1, row / (rows - 1f)), z = float.Lerp(z0, z1, along);
                var place = new Vector3(x, anatomy.Body.Top(x, z), z);
                var outward = anatomy.Body.Outward(place);
                // Flanks that face sideways or down stay bare, as does anything lower than .8 of
                // the root joint's height.
                if (outward.Y < .12f || place.Y < anatomy.Skeleton.Root.Place.Y * .8f) continue;

                float radius = size * (.7f + .3f * MathF.Sin(along * MathF.PI));
                var up = (outward * line.Number("h", .6f) - new Vector3(0, 0, .25f)) * radius * anatomy.Growth.Crest;
                // Under a saddle the tip rises by the saddle's room, whatever the stud's own size,
                // and does not lean back.
                var tip = place + (anatomy.Saddle is { } saddle && saddle.Covers(place) ? outward * saddle.Room : up);
                var paint = anatomy.Palette[line.Text("c", "horn")];
                Add(sculpture, [(place - outward * radius * .15f, radius * .62f), (tip, 0)], 5, paint, paint, anatomy.WeightsAt(anatomy.Body, place));
            }
    }

    /// <summary>"spikes JOINT count length c=colour : x y z | x y z | ..." spread along a line, each pointing away from the second line's end.</summary>
    public static void AddRow(Sculpture sculpture, Line line)
    {
        var anatomy = sculpture.Anatomy;
        int count = (int)line.Number(1);
        float length = line.Number(2) * anatomy.Growth.Horns;
        // The last point is read as a direction from the origin, not as a place. If there are just
        // two points, it is also the end of the row.
        var direction = line.Points[^1].Place.Normalised();
        var paint = anatomy.Palette[line.Text("c", "horn")];
        for (int i = 0; i < count; i++)
        {
            // A single spike stands at the start of the line; the division would otherwise be 0 /
            // 0.
            float along = count == 1 ? 0 : i / (count - 1f);
            var root = Vector3.Lerp(line.Points[0].Place, line.Points[1].Place, along);
            float size = length * (.7f + .3f * MathF.Sin(along * MathF.PI));
            Add(sculpture, [(root, size * .28f), (root + direction * size, 0)], 5, paint, paint, Weights.Of(anatomy.Skeleton[line.Arguments[0]]));
        }
    }

    /// <summary>"teeth JOINT count size direction : points along the lip"</summary>
    public static void AddTeeth(Sculpture sculpture, Line line)
    {
        if (sculpture.Coarse) return;

        var anatomy = sculpture.Anatomy;
        int joint = anatomy.Skeleton[line.Arguments[0]], count = (int)line.Number(1);
        float size = line.Number(2) * anatomy.Growth.Head, direction = line.Number(3);
        // Throws if no body part has flesh on this joint.
        var gums = anatomy.Parts.First(part => part.Flesh.Any(flesh => flesh.Joint == joint));
        for (int i = 0; i < count; i++)
        {
            // Counted in stretches between points, and half a step in from both ends, so that k +
            // 1 is always a valid point. Four teeth along three points stand at .25, .75, 1.25 and
            // 1.75.
            float along = (i + .5f) / count * (line.Points.Count - 1);
            int k = (int)along;
            var root = anatomy.Grown(joint, Vector3.Lerp(line.Points[k].Place, line.Points[k + 1].Place, along - k));
            float length = size * (.75f + .5f * Curves.Chance(new(i, 1, 2)));
            // A root .02 outside the skin, for a tooth of .1, moves in by .035 and so ends about
            // .015 deep. One that is already deeper stays where it is.
            root -= gums.Outward(root) * MathF.Max(0, gums.Distance(root) + length * .15f); // none stands in the air beside a narrow snout
            var paint = anatomy.Palette[line.Text("c", "tooth")];
            var tooth = new Vector3(.06f, direction, -.12f) * length;
            Add(sculpture, [(root, length * .3f), (root + tooth, 0)], 4, paint, paint, Weights.Of(joint));
            var gum = anatomy.Palette["mouth"] * 1.25f;
            // The gum is a wider, shorter cone around the same axis. It starts just behind the
            // root and ends a third of the way up the tooth, which sticks out of it.
            Add(sculpture, [(root - tooth * .1f, length * .48f), (root + tooth * .34f, 0)], 4, gum, gum, Weights.Of(joint));
        }
    }
}
