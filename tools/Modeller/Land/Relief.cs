using static System.MathF;

namespace Modeller.Land;

/// <summary>Smooth random landscapes without beginning or end, and the curves that shape them.</summary>
public static class Relief
{
    /// <summary>0 up to 1, different for every cell.</summary>
    public static float Hash(int x, int y, int seed = 0)
    {
        uint mixed = (uint)(x * 374761393 + y * 668265263 + seed * 974634777);
        mixed = (mixed ^ mixed >> 13) * 1274126177;
        mixed = (mixed ^ mixed >> 16) * 2246822519;
        return ((mixed ^ mixed >> 13) & 0xFFFFFF) / 16777216f;
    }

    /// <summary>Hills and hollows of about one unit across, from -1 to 1.</summary>
    public static float Hills(float x, float y, int seed = 0)
    {
        int column = (int)Floor(x), row = (int)Floor(y);
        float u = x - column, v = y - row, su = Ease(u), sv = Ease(v);
        float low = float.Lerp(Slope(column, row, u, v, seed), Slope(column + 1, row, u - 1, v, seed), su);
        float high = float.Lerp(Slope(column, row + 1, u, v - 1, seed), Slope(column + 1, row + 1, u - 1, v - 1, seed), su);
        return 1.45f * float.Lerp(low, high, sv);
    }

    /// <summary>Hills with smaller hills on them.</summary>
    public static float Rough(float x, float y, int octaves, int seed = 0)
    {
        float sum = 0, share = 0.5f;
        for (int i = 0; i < octaves; i++, share /= 2, x *= 2, y *= 2) sum += share * Hills(x, y, seed + i);
        return sum;
    }

    /// <summary>Sharp crests like those of mountains, 0 to 1.</summary>
    public static float Crests(float x, float y, int octaves, int seed = 0)
    {
        float sum = 0, share = 0.5f, weight = 1;
        for (int i = 0; i < octaves; i++, share /= 2, x *= 2.05f, y *= 2.05f)
        {
            float crest = 1 - Abs(Hills(x, y, seed + i));
            crest *= crest * weight;
            weight = Math.Clamp(crest * 1.6f, 0, 1);
            sum += share * crest;
        }
        return sum;
    }

    static float Ease(float t) => t * t * t * (t * (t * 6 - 15) + 10);

    static float Slope(int column, int row, float x, float y, int seed)
    {
        float angle = Hash(column, row, seed) * Tau;
        return Cos(angle) * x + Sin(angle) * y;
    }
}
