namespace Engine;

// Gradient noise and its octaves. It is 0 at the points of the grid.
public static partial class Noise
{
    const float sqrt2 = 1.4142135f;

    static float SinglePerlin2D(int seed, float x, float y, NoiseQuality interp)
    {
        var (x0, xd, xs) = CellOf(x, interp);
        var (y0, yd, ys) = CellOf(y, interp);
        return sqrt2 * Lerp(Row(0), Row(1), ys);

        float Row(int j) => Lerp(GradCoord2D(seed, x0, y0 + j, xd, yd - j), GradCoord2D(seed, x0 + 1, y0 + j, xd - 1, yd - j), xs);
    }
}
