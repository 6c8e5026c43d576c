using System.Numerics;

namespace Engine;

// Three octaves of a noise, each half as wide and half as high as the one before. Their sum reaches 1.75 to either side.
public static partial class Noise
{
    public static float GetValueFractal(float x, float y, float frequency, FractalType fractalType) =>
        Fractal(new(x, y, 0), frequency, fractalType, static (seed, p) => SingleValue(seed, p.X, p.Y, NoiseQuality.Medium));

    public static float GetValueFractal(float x, float y, float z, float frequency, FractalType fractalType) =>
        Fractal(new(x, y, z), frequency, fractalType, static (seed, p) => SingleValue(seed, p.X, p.Y, p.Z, NoiseQuality.Medium));

    public static float GetSimplexFractal(float x, float y, float frequency, FractalType fractalType) =>
        Fractal(new(x, y, 0), frequency, fractalType, static (seed, p) => SingleSimplex(seed, p.X, p.Y));

    public static float GetSimplexFractal(float x, float y, float z, float frequency, FractalType fractalType) =>
        Fractal(new(x, y, z), frequency, fractalType, static (seed, p) => SingleSimplex(seed, p.X, p.Y, p.Z));

    public static float GetCubicFractal(float x, float y, float frequency, FractalType fractalType) =>
        Fractal(new(x, y, 0), frequency, fractalType, static (seed, p) => SingleCubic(seed, p.X, p.Y));

    public static float GetCubicFractal(float x, float y, float z, float frequency, FractalType fractalType) =>
        Fractal(new(x, y, z), frequency, fractalType, static (seed, p) => SingleCubic(seed, p.X, p.Y, p.Z));

    /// <summary>What brings a sum of octaves back to the range of one. The first counts 1; the amplitude is that of the second.</summary>
    public static float CalculateFractalBounding(float amplitude, int octaves, float gain)
    {
        float total = 1;
        for (int octave = 1; octave < octaves; octave++, amplitude *= gain) total += amplitude;
        return 1 / total;
    }

    static float Fractal(Vector3 place, float frequency, FractalType fractalType, Func<int, Vector3, float> noise)
    {
        const int Octaves = 3;
        const float Lacunarity = 2, Gain = 0.5f;

        place *= frequency;
        float sum = SignedOctave(noise(0, place), fractalType), amplitude = 1;
        if (fractalType == FractalType.RigidMulti) sum = -sum; // the first ridges stand up, the finer ones are cut into them
        for (int octave = 1; octave < Octaves; octave++)
        {
            (place, amplitude) = (place * Lacunarity, amplitude * Gain);
            sum += amplitude * SignedOctave(noise(octave, place), fractalType);
        }
        return sum;
    }

    static float SignedOctave(float n, FractalType fractalType) => fractalType switch
    {
        FractalType.FBM => n,
        FractalType.Billow => 2 * MathF.Abs(n) - 1,
        FractalType.RigidMulti => MathF.Abs(n) - 1,
        _ => 0,
    };
}
