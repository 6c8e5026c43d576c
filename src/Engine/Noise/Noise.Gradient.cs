namespace Engine;

// Gradient noise and its octaves. It is 0 at the points of the grid.
public static partial class Noise
{
    const float Sqrt2 = 1.4142135f;

    /// <summary>Each octave adds a value from 0 to its amplitude.</summary>
    public static float Perlin2D(float x, float y, float amplitude, float frequency, int octaves, float lacunarity, float gain, int seed,
        FractalType fractalType, NoiseQuality interp)
    {
        float sum = 0;
        (x, y) = (x * frequency, y * frequency);
        for (int octave = 1; octave <= octaves; octave++)
        {
            float n = SinglePerlin2D(seed + octave, x, y, interp);
            sum += amplitude * fractalType switch
            {
                FractalType.FBM => 0.5f + 0.5f * n,
                FractalType.Billow => MathF.Abs(n),
                FractalType.RigidMulti => 1 - MathF.Abs(n),
                _ => 0,
            };
            (x, y, amplitude) = (x * lacunarity, y * lacunarity, amplitude * gain);
        }
        return sum;
    }

    /// <summary>Each octave adds a value from minus its amplitude to its amplitude.</summary>
    public static float Perlin3D(float x, float y, float z, float amplitude, float frequency, int octaves, float lacunarity, float gain, int seed,
        FractalType fractalType, NoiseQuality interp)
    {
        float sum = 0;
        (x, y, z) = (x * frequency, y * frequency, z * frequency);
        for (int octave = 1; octave <= octaves; octave++)
        {
            sum += amplitude * SignedOctave(SinglePerlin3D(seed + octave, x, y, z, interp), fractalType);
            (x, y, z, amplitude) = (x * lacunarity, y * lacunarity, z * lacunarity, amplitude * gain);
        }
        return sum;
    }

    static float SinglePerlin2D(int seed, float x, float y, NoiseQuality interp)
    {
        var (x0, xd, xs) = CellOf(x, interp);
        var (y0, yd, ys) = CellOf(y, interp);
        return Sqrt2 * Lerp(Row(0), Row(1), ys);

        float Row(int j) => Lerp(GradCoord2D(seed, x0, y0 + j, xd, yd - j), GradCoord2D(seed, x0 + 1, y0 + j, xd - 1, yd - j), xs);
    }

    static float SinglePerlin3D(int seed, float x, float y, float z, NoiseQuality interp)
    {
        var (x0, xd, xs) = CellOf(x, interp);
        var (y0, yd, ys) = CellOf(y, interp);
        var (z0, zd, zs) = CellOf(z, interp);
        return Lerp(Sheet(0), Sheet(1), zs);

        float Sheet(int k) => Lerp(Row(0, k), Row(1, k), ys);
        float Row(int j, int k) => Lerp(Corner(0, j, k), Corner(1, j, k), xs);
        float Corner(int i, int j, int k) => GradCoord3D(seed, x0 + i, y0 + j, z0 + k, xd - i, yd - j, zd - k);
    }
}
