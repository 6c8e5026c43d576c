namespace Modeller.Creatures;

/// <summary>The animals' eyes with their lids, and the dark dots of nostrils. They lie on the skin wherever it is.</summary>
static class Eyes
{
    /// <summary>Where an open lid waits, seen from the eye: in the brow above it.</summary>
    public static Vector3 OpenLid(float radius) => LidAt(radius, 0);

    /// <summary>
    /// Where a lid is that is shut so far, 0 to 1, seen from the eye. It comes out of the brow before it slides down, or it would cut through the eye.
    /// </summary>
    public static Vector3 LidAt(float radius, float shut)
    {
        float hidden = (1 - shut) * (1 - shut), raised = 1 - shut * shut;
        return new Vector3(-.55f * hidden, .5f * raised, -.3f * hidden) * radius;
    }

    /// <summary>"eye JOINT fwd=how far it looks forward sink= pupil=width stern=how far the brow comes down in front : y z radius"</summary>
    public static void Add(Sculpture sculpture, Feature feature)
    {
        var anatomy = sculpture.Anatomy;
        var line = feature.Line;
        var point = feature.Line.Points[0];
        int joint = anatomy.Skeleton[line.Arguments[0]];
        var (place, outward) = OnSkin(anatomy, feature, joint, point);
        float radius = point[2] * (anatomy.Growth.Head * anatomy.Growth.Eyes);
        var look = new Vector3(MathF.Max(.6f, outward.X), .05f, line.Number("fwd", .35f) + .25f).Normalised();
        var globe = new Globe(place - outward * radius * line.Number("sink", .35f), radius, look, sculpture.Coarse ? 6 : 10);

        var eye = anatomy.Palette["eye"];
        var black = anatomy.Palette["#15100f"];
        var weights = Weights.Of(joint);
        if (sculpture.Coarse)
        {
            (globe with { Radius = radius * .85f }).Add(sculpture, [0, 34, 95], [black, eye], weights, 1);
            return;
        }
        globe.Add(sculpture, [0, 34, 56, 82], [black, eye, eye * .72f], weights, line.Number("pupil", .9f));
        globe.AddGlint(sculpture, weights);
        var skin = anatomy.Palette["side"].Toward(anatomy.Palette["back"].Colour, .8f);
        globe.AddRim(sculpture, skin, weights, line.Number("stern", 0));
        if (!anatomy.Skeleton.Has("lid")) return;

        int lid = anatomy.Skeleton["lid"];
        // In the same rings as the eye, so that no corner of that comes through.
        var cover = globe with { Centre = globe.Centre + OpenLid(anatomy.Skeleton[lid].Radius), Radius = radius * 1.08f };
        cover.Add(sculpture, [0, 34, 56, 82], [skin * .8f, skin * .87f, skin * .94f], Weights.Of(lid), 1);
    }

    /// <summary>"dot JOINT : y z radius"</summary>
    public static void AddDot(Sculpture sculpture, Feature feature)
    {
        const int corners = 6;
        const float wide = 1.5f;
        if (sculpture.Coarse) return;

        var anatomy = sculpture.Anatomy;
        var line = feature.Line;
        var point = feature.Line.Points[0];
        int joint = anatomy.Skeleton[line.Arguments[0]];
        var (place, outward) = OnSkin(anatomy, feature, joint, point);
        float radius = point[2] * anatomy.Growth.Head;
        var across = Vector3.Cross(outward, Vector3.UnitY).Normalised();
        var up = Vector3.Cross(across, outward);
        place += outward * MathF.Min(.012f, radius * .25f);

        Vector3 Rim(int i) => place + (across * MathF.Cos(i * MathF.Tau / corners) * wide + up * MathF.Sin(i * MathF.Tau / corners)) * radius;
        for (int i = 0; i < corners; i++) sculpture.AddBoth(place, Rim(i + 1), Rim(i), anatomy.Palette["#241615"], Weights.Of(joint)); // seen from outside
    }

    static (Vector3 Place, Vector3 Outward) OnSkin(Anatomy anatomy, Feature feature, int joint, Line.Point point)
    {
        var place = anatomy.Grown(joint, new(0, point[0], point[1]));
        place.X = anatomy.Body.Flank(place.Y, place.Z);
        return (place, anatomy.Body.Outward(place));
    }

    /// <summary>The front of a ball, in rings around where it looks.</summary>
    sealed record Globe(Vector3 Centre, float Radius, Vector3 Look, int Segments)
    {
        Vector3 Up => (Vector3.UnitY - Look * Look.Y).Normalised();
        Vector3 Right => Vector3.Cross(Up, Look);

        Vector3 Point(float ring, int segment, float width)
        {
            var (sin, cos) = MathF.SinCos(segment * MathF.Tau / Segments);
            float angle = ring * MathF.PI / 180;
            return Centre + Radius * (Look * MathF.Cos(angle) + (Right * cos * width + Up * sin) * MathF.Sin(angle));
        }

        public void Add(Sculpture sculpture, float[] rings, Paint[] paints, Weights weights, float pupil)
        {
            Vector3 At(int ring, int segment) => Point(rings[ring], segment, ring == 1 ? pupil : 1);
            for (int ring = 0; ring < paints.Length; ring++)
                for (int i = 0; i < Segments; i++)
                {
                    sculpture.AddBoth(At(ring, i), At(ring + 1, i), At(ring + 1, i + 1), paints[ring], weights);
                    if (ring > 0) sculpture.AddBoth(At(ring, i), At(ring + 1, i + 1), At(ring, i + 1), paints[ring], weights);
                }
        }

        /// <summary>The skin around an eye: an opening shaped like an almond, low in front when its owner looks stern.</summary>
        public void AddRim(Sculpture sculpture, Paint skin, Weights weights, float stern)
        {
            (float Ring, float Radius) Edge(int edge, int segment)
            {
                var (up, ahead) = MathF.SinCos(segment * MathF.Tau / Segments);
                float opening = up > 0 ? 66 - 30 * up + stern * ahead * 30 * up : 66 + 14 * up;
                return edge switch { 0 => (opening, .99f), 1 => (opening, 1.13f), 2 => (MathF.Max(opening + 6, 80), 1.18f), _ => (125, 1.15f) };
            }
            Vector3 At(int edge, int segment)
            {
                var (ring, size) = Edge(edge, segment);
                return (this with { Radius = Radius * size }).Point(ring, segment, 1);
            }

            for (int edge = 0; edge < 3; edge++)
                for (int i = 0; i < Segments; i++)
                {
                    var paint = skin * (edge == 0 ? .5f : i < Segments / 2 ? .92f : 1);
                    sculpture.AddBoth(At(edge, i), At(edge + 1, i), At(edge + 1, i + 1), paint, weights);
                    sculpture.AddBoth(At(edge, i), At(edge + 1, i + 1), At(edge, i + 1), paint, weights);
                }
        }

        public void AddGlint(Sculpture sculpture, Weights weights)
        {
            const float height = .985f; // just over the flat sides of the eye, and under its lid
            var outward = (Look + Up * .26f - Right * .16f).Normalised();
            var middle = Centre + Radius * height * outward;
            var right = Vector3.Cross(Up, outward).Normalised() * Radius * .17f;
            var up = Vector3.Cross(outward, right);
            sculpture.AddBoth(middle + up, middle - right, middle + right, new(Vector3.One), weights);
            sculpture.AddBoth(middle - up, middle + right, middle - right, new(Vector3.One), weights);
        }
    }
}
