using static System.MathF;

namespace Modeller.Land;

/// <summary>What <see cref="Ripples"/> make of a landscape.</summary>
public static class Relief
{
    /// <summary>Sharp crests like those of mountains, 0 to 1.</summary>
    public static float Crests(float x, float y, int octaves, int seed = 0)
    {
        float sum = 0, share = 0.5f, weight = 1;
        for (int i = 0; i < octaves; i++, share /= 2, x *= 2.05f, y *= 2.05f)
        {
            float crest = 1 - Abs(Ripples.At(x, y, seed + i));
            crest *= crest * weight;
            weight = Math.Clamp(crest * 1.6f, 0, 1);
            sum += share * crest;
        }
        return sum;
    }
}
