/*
 * Works out the colour of each pixel on its own, from back to front: sky, sun, two clouds, then
 * the hills with their plants. The text needs five colours, two for the sky and one per hill, and
 * ends with the kind of growth. Places and sizes are in heights of the picture, so x runs to 1.25.
 */
namespace Modeller.Icons;

/// <summary>A quiet painted view behind an animal: sky, sun, and three rows of hills with something on them.</summary>
sealed class Landscape(string text, Inks inks)
{
    const int width = 720, height = 576, corner = 48;
    const int hills = 3;

    readonly Vector3[] colours = [.. text.Split(' ').SkipLast(1).Select(name => inks[name])];
    readonly string growth = text.Split(' ')[^1];
    /// <summary>
    /// A number from 0 to 16, made from the text, shifts the hills: views differ, yet the same text
    /// gives the same view.
    /// </summary>
    readonly float start = text.Sum(letter => letter) % 17;

    public Picture Paint() => Pixels.Paint(width, height, (x, y) =>
    {
        float edge = Box.Rounded(new Vector2(x + .5f - width / 2f, y + .5f - height / 2f), new(width / 2f, height / 2f), corner);
        return new Vector4(At((x + .5f) / height, (y + .5f) / height), 1) * Math.Clamp(.5f - edge, 0, 1);
    });

    /// <summary>The colour at a place measured in heights of the picture, from the top left.</summary>
    Vector3 At(float x, float y)
    {
        var colour = Vector3.Lerp(colours[1], colours[0], Math.Clamp(y * 1.35f, 0, 1));
        float toSun = Vector2.Distance(new(x, y), new(.42f, .26f));
        colour = Vector3.Lerp(colour, Vector3.One, .45f * MathF.Exp(-toSun * 5));
        colour = Over(colour, Vector3.Lerp(colours[0], Vector3.One, .7f), .13f - toSun, .8f);
        colour = Over(colour, Vector3.One, Cloud(x, y, .95f, .2f, .16f), .55f);
        colour = Over(colour, Vector3.One, Cloud(x, y, .12f, .36f, .11f), .4f);
        for (int hill = 0; hill < hills; hill++)
        {
            float above = y - Ground(x, hill), haze = Math.Clamp(above * 2.2f, 0, 1);
            var shade = Vector3.Lerp(Shade.Lighter(colours[2 + hill], .12f), Shade.Darker(colours[2 + hill], .10f), haze);
            // Above is positive inside the hill, Growing negative inside a plant. Both are painted
            // as one area first; the hill's own shade then covers all but what sticks out.
            colour = Over(colour, Shade.Darker(colours[2 + hill], .08f), MathF.Max(above, -Growing(x, y, hill)), 1);
            colour = Over(colour, shade, above, 1);
        }
        return colour;
    }

    float Ground(float x, int hill) => growth == "waves" ? .64f + .12f * hill + .012f * (1 + hill) * MathF.Sin(x * (13 - 3 * hill) + start + hill * 2) :
        .60f + .13f * hill + (.07f - .015f * hill) * MathF.Sin(x * (2.9f + hill * .8f) + start + hill * 2.1f) + .02f * MathF.Sin(x * 7.3f + start * hill);

    /// <summary>The distance to the nearest plant on a hill; negative inside.</summary>
    float Growing(float x, float y, int hill)
    {
        float distance = 1, size = .045f + .028f * hill, gap = size * (growth == "pines" ? .75f : 1.9f);
        for (int i = (int)(x / gap) - 2; i <= (int)(x / gap) + 2; i++)
        {
            // The slot's number decides whether a plant grows there and how tall it is, so all
            // pixels agree on it.
            float chance = Chance(i * 7 + hill * 131);
            if (chance < (growth == "pines" ? .3f : .45f)) continue;

            float at = (i + .5f + .4f * Chance(i + hill * 17)) * gap, high = size * (.6f + .8f * chance);
            // Scales to a plant one unit high, with y pointing up, and multiplies the distance
            // back. The foot sits .004 below the ground line.
            distance = MathF.Min(distance, Plant(new((x - at) / high, (Ground(at, hill) + .004f - y) / high)) * high);
        }
        return distance;
    }

    /// <summary>A plant that is one unit high and stands at 0, 0.</summary>
    float Plant(Vector2 p) => growth switch
    {
        "pines" => MathF.Max(MathF.Abs(p.X) * 2.6f + p.Y * .95f + .12f * (p.Y * 3 % 1) - 1, -p.Y - .2f) * .34f,
        "palms" => MathF.Min(MathF.Abs(p.X - .12f * p.Y * p.Y) - .04f, Palm(new(p.X - .12f, p.Y - 1))) + (p.Y is < -.1f or > 1.4f ? 1 : 0),
        "rocks" => (new Vector2(p.X * .8f, p.Y * 1.5f).Length() - .45f) * .6f,
        _ => 1,
    };

    /// <summary>
    /// Leaves mirrored about the top of the trunk: a band along a sine that rises, droops, and
    /// thins towards its ends at .55.
    /// </summary>
    static float Palm(Vector2 p) =>
        MathF.Abs(p.X) > .55f ? 1 : MathF.Abs(p.Y - .16f * MathF.Sin(MathF.Abs(p.X) * 7) + .05f) - .07f * (1 - MathF.Abs(p.X) * 1.6f);

    /// <summary>
    /// Five overlapping circles, the middle one largest, cut flat underneath. Positive inside,
    /// unlike Growing.
    /// </summary>
    static float Cloud(float x, float y, float atX, float atY, float size)
    {
        float inside = -1;
        for (int i = -2; i <= 2; i++)
            inside = MathF.Max(inside, size * (.36f - .07f * Math.Abs(i)) - Vector2.Distance(new(x, y), new(atX + i * size * .34f, atY)));
        return MathF.Min(inside, atY + size * .1f - y);
    }

    /// <summary>
    /// The depth inside is positive within the shape; times height it is in pixels, so the edge
    /// blends over one pixel.
    /// </summary>
    static Vector3 Over(Vector3 below, Vector3 colour, float inside, float strength) =>
        Vector3.Lerp(below, colour, Math.Clamp(inside * height + .5f, 0, 1) * strength);

    /// <summary>
    /// The multiplication wraps and scatters neighbouring numbers; 16 of its bits give a value from
    /// 0 to just below 1.
    /// </summary>
    static float Chance(int i)
    {
        uint hash = (uint)i * 2654435761;
        return (hash >> 8 & 0xFFFF) / 65536f;
    }
}
