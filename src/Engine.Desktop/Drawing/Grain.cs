namespace Engine.Desktop;

/// <summary>
/// What one sees of things close by: leaves in a crown, grain in stone and bark, cracks in ice, scales on a skin. It repeats without a seam.
/// </summary>
static class Grain
{
    public const int Side = 256;

    const int plates = 7, scales = 24;

    /// <summary>Of each plate that a crack may border, within its own square.</summary>
    static readonly Vector2[] middles = [.. Enumerable.Range(0, plates * plates).Select(i => new Vector2(Ripples.Scatter(i, 42), Ripples.Scatter(i, 43)))];

    /// <summary>Red are leaves, green is 1 along cracks and falls beside them, blue is rough stone, alpha are scales.</summary>
    public static Rgba[] Paint()
    {
        var dots = new Rgba[Side * Side];
        float[] leaves = Leaves();
        Parallel.For(0, Side, y =>
        {
            for (int x = 0; x < Side; x++)
            {
                var at = new Vector2(x, y) / Side;
                float rough = Ripples.Rough(at.X * 6, at.Y * 6, 4, 30, 6), crack = Crack(at);
                dots[y * Side + x] = new Colour(leaves[y * Side + x], crack, 0.55f + rough * 0.6f - 0.26f * Math.Clamp(crack * 5 - 4, 0, 1), Scale(at * scales));
            }
        });
        return dots;
    }

    /// <summary>Leaves laid over one another like shingles, each with a light tip and a dark stalk.</summary>
    static float[] Leaves()
    {
        const int count = 1500;
        const float length = 11, width = 5.5f;
        var shades = new float[Side * Side];
        Array.Fill(shades, 0.35f);
        for (int i = 0; i < count; i++)
        {
            float x = Ripples.Scatter(i, 1) * Side, y = Ripples.Scatter(i, 2) * Side, own = Ripples.Scatter(i, 3);
            var (sine, cosine) = MathF.SinCos((Ripples.Scatter(i, 4) - 0.5f) * 2.4f);
            for (int dy = (int)-length; dy <= length; dy++)
                for (int dx = (int)-length; dx <= length; dx++)
                {
                    float along = (dy * cosine - dx * sine) / length, across = (dx * cosine + dy * sine) / width;
                    if (MathF.Abs(across) > 1 - along * along) continue;
                    shades[((int)y + dy & Side - 1) * Side + ((int)x + dx & Side - 1)] = 0.38f + 0.34f * own - 0.22f * along;
                }
        }
        return shades;
    }

    /// <summary>Small round scales, each a little lighter or darker than the next, with dark gaps.</summary>
    static float Scale(Vector2 place)
    {
        int column = (int)MathF.Floor(place.X), row = (int)MathF.Floor(place.Y);
        float nearest = float.MaxValue, second = float.MaxValue, shade = 0;
        for (int y = row - 1; y <= row + 1; y++)
            for (int x = column - 1; x <= column + 1; x++)
            {
                int number = (y + scales) % scales * scales + (x + scales) % scales;
                var middle = new Vector2(x + 0.2f + 0.6f * Ripples.Scatter(number, 45), y + 0.2f + 0.6f * Ripples.Scatter(number, 46));
                float away = Vector2.Distance(middle, place);
                if (away < nearest) (nearest, second, shade) = (away, nearest, Ripples.Scatter(number, 47));
                else second = MathF.Min(second, away);
            }
        return Math.Clamp((second - nearest) * 4, 0, 1) * (0.7f + 0.3f * shade);
    }

    /// <summary>Plates that have broken apart, but hold together at some of their edges.</summary>
    public static float Crack(Vector2 at)
    {
        const float whole = 0.42f, reach = 0.3f;
        var place = at * plates + 0.14f * new Vector2(Ripples.At(at.X * 14, at.Y * 14, 40, 14), Ripples.At(at.X * 14, at.Y * 14, 41, 14));
        int column = (int)MathF.Floor(place.X), row = (int)MathF.Floor(place.Y);
        int own = 0;
        var ownMiddle = new Vector2(float.MaxValue);
        for (int i = 0; i < 9; i++)
        {
            var middle = Middle(i);
            if ((middle - place).LengthSquared() < (ownMiddle - place).LengthSquared()) (own, ownMiddle) = (Plate(i), middle);
        }

        float nearest = reach;
        for (int i = 0; i < 25; i++)
        {
            int x = column + i % 5 - 2, y = row + i / 5 - 2, other = Number(x, y);
            if (other == own || Ripples.Scatter(Math.Min(own, other), Math.Max(own, other), 44) < whole) continue;
            Vector2 middle = MiddleOf(x, y), between = middle - ownMiddle;
            nearest = MathF.Min(nearest, Vector2.Dot((middle + ownMiddle) / 2 - place, between) / between.Length());
        }
        return 1 - nearest / reach;

        int Plate(int i) => Number(column + i % 3 - 1, row + i / 3 - 1);
        Vector2 Middle(int i) => MiddleOf(column + i % 3 - 1, row + i / 3 - 1);
        static int Number(int x, int y) => (y % plates + plates) % plates * plates + (x % plates + plates) % plates;
        static Vector2 MiddleOf(int x, int y) => new Vector2(x, y) + middles[Number(x, y)];
    }
}
