/*
 * Works out how open each corner is to light and stores it as the Shade of that corner. Bake puts
 * a ball around all the shapes together, so that they also shade one another, and draws them into
 * a DepthView from each of 40 directions. In each view it then asks Sees whether a corner is the
 * nearest thing to the light. A DepthView has to be given all triangles through Cover before Sees
 * or Light is asked, as a missing triangle hides nothing.
 */
namespace Modeller.Land;

/// <summary>Calculates the ambient light at every vertex by looking at the model from all sides.</summary>
static class Occlusion
{
    const int views = 40, pixels = 128;

    public static void Bake(IReadOnlyList<Shape> shapes)
    {
        var corners = shapes.SelectMany(shape => shape.Corners).ToArray();
        if (corners.Length == 0) return;

        Vector3 low = new(1e9f), high = new(-1e9f);
        foreach (var corner in corners) (low, high) = (Vector3.Min(low, corner.Position), Vector3.Max(high, corner.Position));
        var centre = (low + high) / 2;
        // Half the diagonal reaches every corner from the centre, so the model fits into the
        // picture from any direction; the small extra keeps the radius above zero for a single
        // point.
        float radius = (high - low).Length() / 2 + 0.01f;
        var open = new float[corners.Length];
        var total = new float[corners.Length];
        for (int view = 0; view < views; view++)
        {
            // Evenly strewn over the ball; light from below is what the ground throws back.
            float y = 1 - 1.5f * (view + 0.5f) / views, angle = view * 2.39996f, flat = MathF.Sqrt(1 - y * y);
            // y runs from 0.98 down to -0.48, so 27 of the 40 directions come from above and 13
            // from below.
            var toLight = new Vector3(MathF.Cos(angle) * flat, y, MathF.Sin(angle) * flat);
            var depths = new DepthView(toLight, centre, radius, pixels);
            for (int i = 0; i < corners.Length; i += 3) depths.Cover(corners[i].Position, corners[i + 1].Position, corners[i + 2].Position);
            float strength = y > 0 ? 1 : 0.45f;
            for (int i = 0; i < corners.Length; i++)
            {
                // The added 0.15 lets light count that comes from up to about 9 degrees behind the
                // surface.
                float facing = Vector3.Dot(corners[i].Normal, toLight) + 0.15f;
                if (facing <= 0) continue;
                total[i] += facing;
                // The point is lifted off its surface by 1.2 % of the radius, or the triangles
                // around the corner would hide it.
                if (depths.Sees(corners[i].Position + corners[i].Normal * radius * 0.012f)) open[i] += facing * strength;
            }
        }
        // Runs on across the shapes in the same order in which their corners were gathered above.
        int at = 0;
        foreach (var shape in shapes)
            for (int i = 0; i < shape.Corners.Count; i++, at++)
            {
                // A corner that faced no view gets 0.5, which ends as a shade of 0.67. The result
                // lies between 0.25 and 1, and a share of about 0.9 is already fully open.
                float share = total[at] > 0 ? open[at] / total[at] : 0.5f;
                shape.Corners[i] = shape.Corners[i] with { Shade = MathF.Round(0.25f + 0.75f * MathF.Min(1, share * 1.12f), 2) };
            }
    }
}

/// <summary>A depth map from one direction.</summary>
sealed class DepthView
{
    readonly Vector3 right, up, toLight, centre;
    readonly float scale, radius;
    readonly int size;
    readonly float[] depths;

    public DepthView(Vector3 toLight, Vector3 centre, float radius, int size)
    {
        this.toLight = toLight;
        this.centre = centre;
        this.radius = radius;
        this.size = size;
        // The cross product shrinks to nothing when both directions agree, so a light from nearly
        // straight above or below is crossed with x instead of y.
        right = Shape.Unit(Vector3.Cross(MathF.Abs(toLight.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY, toLight));
        up = Vector3.Cross(toLight, right);
        scale = (size - 1) / (2 * radius);
        depths = new float[size * size];
        // The greatest depth is the nearest to the light; a pixel that nothing covers keeps the
        // lowest value and hides nothing.
        Array.Fill(depths, float.MinValue);
    }

    Vector3 See(Vector3 p)
    {
        p -= centre;
        return new((Vector3.Dot(p, right) + radius) * scale, (Vector3.Dot(p, up) + radius) * scale, Vector3.Dot(p, toLight));
    }

    public void Cover(Vector3 a, Vector3 b, Vector3 c)
    {
        (a, b, c) = (See(a), See(b), See(c));
        float area = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y);
        // A triangle seen edge-on covers no pixels, and its area would be a divisor near zero.
        if (MathF.Abs(area) < 1e-6f) return;

        int left = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))), top = Math.Max(0, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y)));
        int right = Math.Min(size - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1), bottom = Math.Min(size - 1, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1);
        for (int y = top; y <= bottom; y++)
            for (int x = left; x <= right; x++)
            {
                // u and v are the weights of b and c. Dividing by the signed area makes them
                // positive inside for either winding, so back faces cover too.
                float u = ((x - a.X) * (c.Y - a.Y) - (c.X - a.X) * (y - a.Y)) / area;
                float v = ((b.X - a.X) * (y - a.Y) - (x - a.X) * (b.Y - a.Y)) / area;
                if (u < 0 || v < 0 || u + v > 1) continue;
                ref float depth = ref depths[y * size + x];
                depth = MathF.Max(depth, a.Z + (b.Z - a.Z) * u + (c.Z - a.Z) * v);
            }
    }

    /// <summary>The share of light that reaches a point. Four samples give soft edges.</summary>
    public float Light(Vector3 point, float tolerance)
    {
        var seen = See(point);
        float x = seen.X - 0.5f, y = seen.Y - 0.5f;
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(y);
        if (column < 0 || row < 0 || column >= size - 1 || row >= size - 1) return 1;

        float u = x - column, v = y - row;
        // Each sample is compared before blending: if only the first is open, with u 0.25 and v 0,
        // the result is 0.75.
        float Open(int c, int r) => depths[(row + r) * size + column + c] <= seen.Z + tolerance ? 1 : 0;
        return float.Lerp(float.Lerp(Open(0, 0), Open(1, 0), u), float.Lerp(Open(0, 1), Open(1, 1), u), v);
    }

    public bool Sees(Vector3 point)
    {
        var seen = See(point);
        int column = (int)(seen.X + 0.5f), row = (int)(seen.Y + 0.5f);
        // Looks at the nearest pixel alone. Points outside the picture count as lit, and the
        // tolerance absorbs the coarseness of the pixels.
        return column < 0 || row < 0 || column >= size || row >= size || depths[row * size + column] <= seen.Z + radius * 0.004f;
    }
}
