namespace Modeller.Icons;

/// <summary>The big painting behind the loading screen: hills at sunrise. It is wider than most windows; they show its middle.</summary>
static class Dawn
{
    const int width = 2048, height = 864;

    /// <summary>A row of hills: how far down its ground lies, how high it swings, and how tall the trees on it are, in heights of the picture.</summary>
    readonly record struct Hills(float Ground, float Swing, float Waves, float Trees, float TreesAcross, string Colour);

    static readonly string[] sky = ["3B4C8C", "8E6BAE", "F08C7C", "FFC97A", "FFE9B0"];

    static readonly Hills[] rows =
    [
        new(.56f, .07f, 5, 0, 0, "D88FA0"), new(.62f, .05f, 7, 0, 0, "B0719C"), new(.69f, .035f, 9, .018f, 52, "7A5A94"),
        new(.76f, .03f, 6, .030f, 34, "4A4A80"), new(.84f, .03f, 4, 0, 0, "24405E"),
    ];

    static readonly Vector2 sun = new(1.16f, .47f);

    public static Picture Paint(Inks inks) => Pixels.Paint(width, height, (x, y) =>
    {
        float across = (x + .5f - width / 2f) / height + 8 / 9f, down = (y + .5f) / height;
        float grain = 52.9829f * ((.06711056f * x + .00583715f * y) % 1) % 1 - .5f; // without it the sky has steps
        return new Vector4(Vector3.Clamp(At(inks, across, down) + new Vector3(grain / 255), Vector3.Zero, Vector3.One), 1);
    });

    /// <summary>The left edge of a usual window is 0, its right one 16/9.</summary>
    static Vector3 At(Inks inks, float x, float y)
    {
        float step = Math.Clamp(y / .62f, 0, .999f) * (sky.Length - 1), toSun = Vector2.Distance(new(x, y), sun);
        var colour = Vector3.Lerp(inks[sky[(int)step]], inks[sky[(int)step + 1]], step % 1);
        colour = Vector3.Lerp(colour, inks["FFE3A6"], .85f * MathF.Exp(-MathF.Max(0, toSun - .10f) * 5.5f));
        colour = Vector3.Lerp(colour, inks["FFFAE6"], Math.Clamp((.105f - toSun) * height, 0, 1));
        for (int i = 0; i < rows.Length; i++)
        {
            var row = rows[i];
            bool isNearest = i == rows.Length - 1;
            float ground = row.Ground + row.Swing * (MathF.Sin(x * row.Waves + i * 2.1f) * .6f + MathF.Sin(x * row.Waves * 2.3f + i) * .4f),
                top = ground - TreeAt(row, x, i);
            var own = isNearest
                ? Vector3.Lerp(inks[row.Colour], inks["122A36"], Math.Clamp((y - top) * 5, 0, 1))
                : Vector3.Lerp(inks[row.Colour], inks["FFC08A"], Math.Clamp((y - ground) * 3.2f, 0, .55f)); // mist in the valleys
            colour = Vector3.Lerp(colour, own, Math.Clamp((y - top) * height * (row.Trees > 0 ? .5f : 1) + .5f, 0, 1));
        }
        return colour;
    }

    static float TreeAt(Hills row, float x, int seed)
    {
        if (row.Trees == 0) return 0;

        float place = x * row.TreesAcross + MathF.Sin(x * 21) * .6f, tree = MathF.Floor(place), fromTrunk = MathF.Abs(place - tree - .5f) * 2;
        return row.Trees * (.55f + .45f * MathF.Sin(tree * 12.9f + seed)) * (1 - fromTrunk);
    }
}
