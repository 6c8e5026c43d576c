
/*
 * Renders lit, shadowed and fogged triangles to a PNG on the processor, with a depth buffer. Look
 * must come before Add, because Add culls, projects and shades at once with the current eye;
 * CastShadows may come at any time before Save, which looks shadows up per pixel. Save fills the
 * stored triangles, puts sky in the empty pixels and shrinks the result. Pixels and triangles are
 * never cleared, so one Canvas serves one picture.
 */
namespace Modeller.Land;

/// <summary>Draws triangles without a graphics card, so that pictures can be made anywhere and always come out the same.</summary>
sealed class Canvas
{
    /// <summary>
    /// Everything is drawn at twice the width and height, and each 2 × 2 block becomes one pixel,
    /// which smooths edges.
    /// </summary>
    const int fine = 2;

    readonly int width, height;
    readonly Light light;
    readonly Vector3[] colours;
    /// <summary>
    /// One over the depth of what is drawn at each pixel, so larger is nearer and 0 means nothing
    /// yet.
    /// </summary>
    readonly float[] nearness;
    readonly List<Placed> triangles = [];
    Matrix4x4 view;
    Vector3 eye;
    float zoom;
    DepthView? shadows;
    float shadowTolerance;

    public Canvas(int width, int height, Light light)
    {
        this.width = width * fine;
        this.height = height * fine;
        this.light = light;
        colours = new Vector3[this.width * this.height];
        nearness = new float[colours.Length];
    }

    /// <summary>
    /// A corner after projection. Sunlight is kept apart from the rest, because only that part is
    /// dimmed by shadows.
    /// </summary>
    readonly record struct Seen(Vector2 Screen, float Near, Vector3 World, Vector3 Shaded, Vector3 Sunlit);

    readonly record struct Placed(Seen A, Seen B, Seen C);

    /// <summary>
    /// The viewing direction must not be vertical, since its cross product with the up axis would
    /// be zero.
    /// </summary>
    public void Look(Vector3 from, Vector3 at, float degrees)
    {
        eye = from;
        var ahead = Shape.Unit(at - from);
        var right = Shape.Unit(Vector3.Cross(Vector3.UnitY, ahead));
        var up = Vector3.Cross(ahead, right);
        // Only rotates: callers subtract the eye first. The columns hold right, up and ahead, as
        // Vector3.Transform multiplies a row vector.
        view = new Matrix4x4(right.X, up.X, ahead.X, 0, right.Y, up.Y, ahead.Y, 0, right.Z, up.Z, ahead.Z, 0, 0, 0, 0, 1);
        // Degrees is the full vertical angle, so dividing by 360 gives half of it in radians. At
        // 60 degrees and 1000 fine rows, zoom is 500 / 0.577, about 866.
        zoom = height / 2f / MathF.Tan(degrees * MathF.PI / 360);
    }

    /// <summary>Lets everything in these triangles throw shadows within a circle.</summary>
    public void CastShadows(IEnumerable<Corner[]> casters, Vector3 centre, float radius, int size)
    {
        shadows = new DepthView(light.ToSun, centre, radius, size);
        // Three shadow cells wide: a radius of 50 over 1000 cells gives 0.15. It keeps surfaces
        // from shading themselves through the coarseness of the map.
        shadowTolerance = radius / size * 3;
        foreach (var corners in casters)
            for (int i = 0; i < corners.Length; i += 3) shadows.Cover(corners[i].Position, corners[i + 1].Position, corners[i + 2].Position);
    }

    public void Add(ReadOnlySpan<Corner> corners)
    {
        for (int i = 0; i < corners.Length; i += 3)
        {
            var (a, b, c) = (corners[i], corners[i + 1], corners[i + 2]);
            var face = Vector3.Cross(b.Position - a.Position, c.Position - a.Position);
            // Drops triangles turned away from the eye, so the order of corners decides which side
            // is visible.
            if (Vector3.Dot(face, eye - a.Position) <= 0) continue;
            Vector3 pa = Vector3.Transform(a.Position - eye, view), pb = Vector3.Transform(b.Position - eye, view),
                pc = Vector3.Transform(c.Position - eye, view);
            // A triangle with any corner nearer than 0.2 is dropped whole, not clipped; this also
            // keeps the later division by Z away from zero.
            if (MathF.Min(pa.Z, MathF.Min(pb.Z, pc.Z)) < 0.2f) continue;
            triangles.Add(new(See(a, pa), See(b, pb), See(c, pc)));
        }
    }

    Seen See(Corner corner, Vector3 place)
    {
        // Squaring roughly turns a screen colour into linear light, in which the lights can be
        // added.
        var colour = corner.Colour * corner.Colour;
        var normal = corner.Normal;
        float facing = Vector3.Dot(normal, light.ToSun);
        // Swaying things get softer light that reaches round them: edge-on to the sun they still
        // have 0.28, and darkness comes only at a facing of about -0.39.
        float lit = corner.Sway > 0 ? Math.Clamp(0.72f * facing + 0.28f, 0, 1) : MathF.Max(0, facing);
        var around = Vector3.Lerp(light.Ground, light.Sky, normal.Y * 0.5f + 0.5f) * corner.Shade;
        float rim = 1 - MathF.Max(0, Vector3.Dot(normal, Shape.Unit(eye - corner.Position)));
        // Gloss above 1 marks what shines by itself: no sunlight, hence no shadow on it, and no
        // ambient light either.
        var (shaded, sunlit) = corner.Gloss > 1
            ? (colour * 1.6f, Vector3.Zero) : (colour * (around + light.Sky * 0.3f * rim * rim * rim), colour * light.Sun * lit);
        return new(new(width / 2f + place.X / place.Z * zoom, height / 2f - place.Y / place.Z * zoom), 1 / place.Z, corner.Position, shaded, sunlit);
    }

    public void Save(string path)
    {
        const int Band = 32;
        // Each band of 32 rows walks all triangles but writes only its own rows, so no locks are
        // needed and the result doesn't depend on timing. The count rounds up: 100 rows make 4
        // bands, the last with 4 rows.
        Parallel.For(0, (height + Band - 1) / Band, band =>
        {
            int top = band * Band, bottom = Math.Min(height, top + Band);
            foreach (var triangle in triangles) Fill(triangle, top, bottom);
            for (int y = top; y < bottom; y++) Behind(y);
        });
        var picture = new Picture(width / fine, height / fine);
        Parallel.For(0, picture.Height, y =>
        {
            for (int x = 0; x < picture.Width; x++)
            {
                var sum = Vector3.Zero;
                // Converts each sample for display before averaging, so a very bright sample can't
                // outweigh its neighbours at an edge.
                for (int i = 0; i < fine * fine; i++) sum += Light.Show(colours[(y * fine + i / fine) * width + x * fine + i % fine]);
                picture[x, y] = new(sum / (fine * fine), 1);
            }
        });
        picture.SavePng(path);
    }

    void Behind(int y)
    {
        // The direction through the middle column serves the whole row, so the sky changes only
        // from top to bottom.
        var ahead = new Vector3(0, (height / 2f - y) / zoom, 1);
        Matrix4x4.Invert(view, out var back);
        var sky = light.SkyAt(Shape.Unit(Vector3.TransformNormal(ahead, back)).Y);
        for (int x = 0; x < width; x++) if (nearness[y * width + x] == 0) colours[y * width + x] = sky;
    }

    void Fill(in Placed t, int top, int bottom)
    {
        Vector2 a = t.A.Screen, b = t.B.Screen, c = t.C.Screen;
        float area = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y);
        int y0 = Math.Max(top, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))), y1 = Math.Min(bottom - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)));
        if (y0 > y1 || MathF.Abs(area) < 1e-4f) return;

        int x0 = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))), x1 = Math.Min(width - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)));
        for (int y = y0; y <= y1; y++)
            for (int x = x0; x <= x1; x++)
            {
                float px = x + 0.5f - a.X, py = y + 0.5f - a.Y;
                // Weights of B, C and A; a pixel centre is inside when none is negative. Dividing
                // by the signed area makes this hold for either winding.
                float u = (px * (c.Y - a.Y) - (c.X - a.X) * py) / area, v = ((b.X - a.X) * py - px * (b.Y - a.Y)) / area, w = 1 - u - v;
                if (u < 0 || v < 0 || w < 0) continue;
                // One over depth is linear across the screen, depth itself isn't. The weights are
                // therefore corrected by it before they blend colours and world positions.
                float near = w * t.A.Near + u * t.B.Near + v * t.C.Near;
                int at = y * width + x;
                if (near <= nearness[at]) continue;
                nearness[at] = near;
                (w, u, v) = (w * t.A.Near / near, u * t.B.Near / near, v * t.C.Near / near);
                colours[at] = Colour(t, w, u, v, near);
            }
    }

    Vector3 Colour(in Placed t, float w, float u, float v, float near)
    {
        var colour = t.A.Shaded * w + t.B.Shaded * u + t.C.Shaded * v;
        var sun = t.A.Sunlit * w + t.B.Sunlit * u + t.C.Sunlit * v;
        // Skips the lookup where there is hardly any sun to take away.
        if (shadows != null && sun.LengthSquared() > 1e-5f) sun *= shadows.Light(t.A.World * w + t.B.World * u + t.C.World * v, shadowTolerance);
        colour += sun;
        if (light.FogPerUnit == 0) return colour;

        // Dividing by near multiplies by depth. With 0.01 per unit, a point 100 away gets 1 - 1/e,
        // about 63% fog.
        float fog = 1 - MathF.Exp(-MathF.Pow(light.FogPerUnit / near, 1.4f));
        return Vector3.Lerp(colour, light.Fog * light.Fog * 0.85f, fog);
    }
}
