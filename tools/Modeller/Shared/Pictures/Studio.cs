/*
 * Renders triangles to a Picture in software. The constructor measures the model and draws it once
 * from the sun into a depth map, shadow. Each Take then paints the ground if there is one, finds
 * the nearest triangle for each pixel with a Raster, and colours it through Light and Shine. Sun
 * looks places up in the depth map, for model and ground alike. Shadow margins and line widths are
 * parts of reach, so they grow with the model.
 */
namespace Modeller;

/// <summary>
/// Takes pictures of models in the light of the game, without a window: warm sun, cool sky, soft facets, one shadow.
/// </summary>
sealed class Studio
{
    const int shadowSize = 1024;

    static readonly Vector3 toSun = new Vector3(-.45f, .85f, .5f).Normalised();
    /// <summary>
    /// Static fields are set in the order they stand, so toSun must come first. The three are unit
    /// vectors at right angles, which makes the dot products in FromSun plain lengths.
    /// </summary>
    static readonly Vector3 sunRight = Vector3.Cross(Vector3.UnitY, toSun).Normalised(), sunUp = Vector3.Cross(toSun, sunRight);

    readonly List<Vertex> corners;
    readonly Raster shadow = new(shadowSize, shadowSize);
    readonly Vector3 middle;
    readonly float reach;

    /// <summary>The colour of the ground; without one the model floats on nothing.</summary>
    public Vector3? Ground { get; init; }
    /// <summary>How far the ground's lines have moved back, and how far apart they are.</summary>
    public float Travelled { get; init; }
    public float LineDistance { get; init; } = 1;
    /// <summary>Only black on white.</summary>
    public bool Silhouette { get; init; }

    /// <summary>Triangles as they stand, three corners each.</summary>
    public Studio(List<Vertex> corners)
    {
        this.corners = corners;
        // Both middle and reach must be set before FromSun is used below. No corner is further
        // from the middle than half the diagonal, about .91 of reach, so the model stays within
        // about 47 to 977 of the map's 1024 pixels. An empty list throws here.
        Vector3 low = corners.Select(corner => corner.Position).Aggregate(Vector3.Min), high = corners.Select(corner => corner.Position).Aggregate(Vector3.Max);
        (middle, reach) = ((low + high) / 2, Vector3.Distance(low, high) * .55f);
        for (int i = 0; i < corners.Count; i += 3)
            shadow.Draw(FromSun(corners[i].Position), FromSun(corners[i + 1].Position), FromSun(corners[i + 2].Position));
    }

    Vector3 FromSun(Vector3 place)
    {
        var way = place - middle;
        // The distance counts from 4 reaches toward the sun and so stays above zero for the model,
        // as Raster drops triangles that have a corner at zero or less.
        return new((Vector3.Dot(way, sunRight) / reach + 1) * shadowSize / 2, (Vector3.Dot(way, sunUp) / reach + 1) * shadowSize / 2,
            reach * 4 - Vector3.Dot(way, toSun));
    }

    // The share of sunlight that reaches a place.
    float Sun(Vector3 place)
    {
        var seen = FromSun(place);
        float lit = 0;
        for (int i = 0; i < 4; i++)
        {
            // The four nearest pixels count a quarter each, which softens the shadow's edge: 10.2
            // gives 9 and 10, whose centres are 9.5 and 10.5.
            int x = (int)(seen.X - .5f + (i & 1)), y = (int)(seen.Y - .5f + (i >> 1));
            // Places outside the map count as lit. The margin keeps a surface from shadowing
            // itself.
            lit += x < 0 || y < 0 || x >= shadowSize || y >= shadowSize || shadow[x, y] > seen.Z - reach * .012f ? .25f : 0;
        }
        return lit;
    }

    public Picture Take(Viewpoint view, int width, int height)
    {
        // Drawn at twice the size and halved at the end, which smooths the edges.
        var picture = new Picture(width * 2, height * 2);
        // The ground comes first and leaves no depth in the raster, so the model covers it
        // wherever both fall on a pixel.
        if (Ground is { } ground) DrawGround(picture, view, ground);
        var raster = new Raster(picture.Width, picture.Height);
        Vector3 OnPicture(Vector3 place)
        {
            var seen = view.See(place);
            // X is divided by the aspect: at 200 by 100, a seen.X of 2 is the right edge. Y is
            // turned over because rows run downward.
            return new((seen.X / width * height + 1) * picture.Width / 2, (1 - seen.Y) * picture.Height / 2, seen.Z);
        }

        for (int i = 0; i < corners.Count; i += 3)
        {
            Vertex a = corners[i], b = corners[i + 1], c = corners[i + 2];
            raster.Draw(OnPicture(a.Position), OnPicture(b.Position), OnPicture(c.Position), (x, y, share) =>
                picture[x, y] = Silhouette ? new(0, 0, 0, 1) : new(Light(a, b, c, share, view.Eye), 1));
        }
        return picture.Halved();
    }

    Vector3 Light(in Vertex a, in Vertex b, in Vertex c, Vector3 share, Vector3 eye)
    {
        Vector3 Mix(Vector3 x, Vector3 y, Vector3 z) => x * share.X + y * share.Y + z * share.Z;
        var place = Mix(a.Position, b.Position, c.Position);
        var normal = Mix(a.Normal, b.Normal, c.Normal).Normalised();
        var toEye = (eye - place).Normalised();
        // Lights the back of a surface like its front. The margin leaves alone normals that
        // blending has tipped only slightly away from the eye.
        if (Vector3.Dot(normal, toEye) < -.2f) normal = -normal;
        return Shine(place, normal, toEye, Mix(a.Colour, b.Colour, c.Colour), a.Gloss, Vector3.Dot(share, new(a.Shade, b.Shade, c.Shade)));
    }

    Vector3 Shine(Vector3 place, Vector3 normal, Vector3 toEye, Vector3 colour, float gloss, float shade)
    {
        // Sunlight reaches a little round the edge: at a right angle .15 is left. The place is
        // lifted along the normal before the shadow is looked up, so that the surface does not
        // darken itself.
        float sun = Math.Clamp(Vector3.Dot(normal, toSun) * .85f + .15f, 0, 1) * Sun(place + normal * reach * .01f), above = normal.Y * .5f + .5f;
        var ambient = Vector3.Lerp(new(.52f, .42f, .34f), new(.52f, .62f, .78f), above) * shade * .85f;
        var light = Colours.ToLight(colour) * (new Vector3(1.95f, 1.74f, 1.42f) * sun * float.Lerp(1, shade, .45f) + ambient);
        light += new Vector3(.55f, .65f, .8f) * MathF.Pow(1 - MathF.Max(Vector3.Dot(normal, toEye), 0), 3) * .22f * shade * above;
        light += new Vector3(1, .95f, .85f) * MathF.Pow(MathF.Max(Vector3.Dot(normal, (toEye + toSun).Normalised()), 0),
            float.Lerp(12, 90, gloss)) * gloss * .55f * sun;
        light *= 1.5f;
        // Presses bright light together: 1 becomes about .54, and the result reaches 1 at about
        // 3.74, the root of 14.
        light = light * (Vector3.One + light / 14) / (Vector3.One + light);
        // A share above 1 leads away from grey and strengthens the colour. That can push a channel
        // below zero, where the power below would give NaN.
        light = Vector3.Max(Vector3.Lerp(new(Vector3.Dot(light, new(.3f, .6f, .1f))), light, 1.22f), Vector3.Zero);
        return new(MathF.Pow(light.X, 1 / 2.2f), MathF.Pow(light.Y, 1 / 2.2f), MathF.Pow(light.Z, 1 / 2.2f));
    }

    void DrawGround(Picture picture, Viewpoint view, Vector3 colour)
    {
        float aspect = picture.Width / (float)picture.Height;
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
            {
                var way = view.Toward((x * 2f / picture.Width - 1) * aspect, 1 - y * 2f / picture.Height);
                picture[x, y] = new(colour, 1);
                // A look that is level or upward keeps the plain colour.
                if (way.Y > -.01f) continue;
                // Follows the look down to height 0: from a height of 2 with way.Y at -.5, that is
                // 4 times way.
                var place = view.Eye - way * (view.Eye.Y / way.Y);
                // Shadow and lines fade out toward 3 reaches from the middle, so the ground runs
                // into the plain colour without an edge.
                float far = Math.Clamp(Vector3.Distance(place, middle) / reach / 3, 0, 1);
                float line = LineDistance > 0 && (OnLine(place.X) || OnLine(place.Z + Travelled)) ? .82f : 1;
                var lit = colour * float.Lerp(.62f, .94f, Sun(place)) * line;
                picture[x, y] = new(Vector3.Lerp(lit, colour, far * far), 1);
            }
    }

    /// <summary>
    /// Measures to the nearest multiple of LineDistance, in the model's own units. The caller rules
    /// out a LineDistance of zero before this division.
    /// </summary>
    bool OnLine(float at) => MathF.Abs(at / LineDistance - MathF.Round(at / LineDistance)) * LineDistance < reach * .004f;
}
