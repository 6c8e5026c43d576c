namespace Engine;

/// <summary>Random waves between about -1 and 1. They can be repeated without seams, for textures.</summary>
public static class Ripples
{
    /// <summary>The waves repeat after this number of cells; 0 does not repeat them.</summary>
    public static float At(float x, float y, int seed = 0, int cells = 0)
    {
        int left = (int)MathF.Floor(x), low = (int)MathF.Floor(y);
        float fromLeft = x - left, fromLow = y - low, u = Soft(fromLeft), v = Soft(fromLow);
        float a = Slope(left, low, fromLeft, fromLow), b = Slope(left + 1, low, fromLeft - 1, fromLow);
        float c = Slope(left, low + 1, fromLeft, fromLow - 1), d = Slope(left + 1, low + 1, fromLeft - 1, fromLow - 1);
        return 1.45f * float.Lerp(float.Lerp(a, b, u), float.Lerp(c, d, u), v);

        float Slope(int cellX, int cellY, float dx, float dy)
        {
            if (cells > 0) (cellX, cellY) = ((cellX % cells + cells) % cells, (cellY % cells + cells) % cells);
            var (sine, cosine) = MathF.SinCos(Scatter(cellX, cellY, seed) * MathF.Tau);
            return cosine * dx + sine * dy;
        }
    }

    /// <summary>Adds several waves, each half as long and half as high as the previous one.</summary>
    public static float Rough(float x, float y, int octaves, int seed = 0, int cells = 0)
    {
        float sum = 0, share = 0.5f;
        for (int i = 0; i < octaves; i++, x *= 2, y *= 2, cells *= 2, share /= 2) sum += share * At(x, y, seed + i, cells);
        return sum;
    }

    /// <summary>A random number from 0 to 1 that is always the same for a point.</summary>
    public static float Scatter(int x, int y, int seed = 0)
    {
        uint mixed = (uint)(x * 374761393 + y * 668265263 + seed * 974634777);
        mixed = (mixed ^ mixed >> 13) * 1274126177;
        mixed = (mixed ^ mixed >> 16) * 2246822519;
        mixed ^= mixed >> 13;
        return (mixed & 0xFFFFFF) / 16777216f;
    }

    static float Soft(float t) => t * t * t * (t * (t * 6 - 15) + 10);
}
