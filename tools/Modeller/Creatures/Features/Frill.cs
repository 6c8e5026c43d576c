/*
 * Builds a shield from a grid of rings and segments around a point on the middle of the head.
 * Point places a corner of that grid, Colour paints a cell, and the loops join neighbouring
 * corners into a front and a back surface. One half is worked out, from the top down the side, and
 * AddBoth supplies the other. All of it hangs on one joint, so it moves stiffly.
 */
namespace Modeller.Creatures;

/// <summary>The shield of bone behind a horned head: skin, coloured rays, and a rim of spikes.</summary>
static class Frill
{
    static readonly float[] rings = [.22f, .62f, .93f, 1.05f];

    /// <summary>"frill JOINT y z radius tilt n=segments arc= wide= sweep= spikes="</summary>
    public static void Add(Sculpture sculpture, Line line)
    {
        var anatomy = sculpture.Anatomy;
        int joint = anatomy.Skeleton[line.Arguments[0]], segments = sculpture.Coarse ? 5 : (int)line.Number("n", 9);
        var middle = anatomy.Grown(joint, new(0, line.Number(1), line.Number(2)));
        float radius = line.Number(3) * anatomy.Growth.Crest * anatomy.Growth.Head, tilt = line.Number(4) * MathF.PI / 180;
        float arc = line.Number("arc", 118) * MathF.PI / 180, wide = line.Number("wide", 1.15f), sweep = MathF.Sin(line.Number("sweep", 0) * MathF.PI / 180);
        float spikes = line.Number("spikes", .07f) * anatomy.Growth.Horns;
        Vector3 up = new(0, MathF.Cos(tilt), -MathF.Sin(tilt)), forward = new(0, MathF.Sin(tilt), MathF.Cos(tilt));

        Vector3 Point(int ring, int segment, int back)
        {
            var (sin, cos) = MathF.SinCos(segment / (float)segments * arc);
            // The reach shrinks by up to .3 towards the lower end. On the last ring odd segments
            // stand out as spikes and even ones draw back: for a radius of 1 and spikes of .07
            // that is about 1.12 against .98.
            float reach = radius * rings[ring] * (1 - .3f * Curves.Step(.6f, 1, segment / (float)segments)) * (ring < 3 ? 1 : segment % 2 == 1 ? 1 + spikes : 1 - .07f);
            // The square makes a dish, from -.07 of the radius at the inner ring to almost .1 at
            // the rim. The back lies .07 behind, except on the last ring, where both surfaces must
            // meet to close the edge.
            float hollow = radius * (.16f * rings[ring] * rings[ring] - .08f) - back * (ring == 3 ? 0 : .07f * radius);
            return middle + new Vector3(sin * reach * wide, 0, 0) - new Vector3(0, .08f, sweep) * (1 - cos) * reach + up * cos * reach + forward * hollow;
        }

        Paint Colour(int ring, int segment, int back) =>
            ring == 2 ? anatomy.Palette["horn"] : ring == 0 ? anatomy.Palette["side"] : anatomy.Palette[segment % 3 == 1 ? "mark" : back == 1 ? "side" : "frill"];

        for (int i = 0; i < segments; i++)
            for (int ring = 0; ring < 3; ring++)
                for (int back = 0; back < 2; back++)
                {
                    Vector3 a = Point(ring, i, back), b = Point(ring + 1, i, back), c = Point(ring + 1, i + 1, back), d = Point(ring, i + 1, back);
                    // The back needs the opposite winding to be seen from behind.
                    if (back == 1) (b, d) = (d, b);
                    float shade = ring == 0 ? .72f : 1;
                    sculpture.AddBoth(a, c, b, Colour(ring, i, back), Weights.Of(joint), .1f, shade);
                    sculpture.AddBoth(a, d, c, Colour(ring, i, back) * .97f, Weights.Of(joint), .1f, shade);
                }
    }
}
