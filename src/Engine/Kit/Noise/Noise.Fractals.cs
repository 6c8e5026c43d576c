using System.Numerics;

namespace Engine;

// Sums of three octaves, each with half the wavelength and half the amplitude of the previous one. They range from -1.75 to 1.75.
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

    /// <summary>The factor that scales a sum of octaves to the range of one. The first has weight 1, the second the given amplitude.</summary>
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
        if (fractalType == FractalType.RigidMulti) sum = -sum; // so that the ridges of the first octave point up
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
