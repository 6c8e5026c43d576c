using System.Numerics;

namespace Engine;

/// <summary>Interpolation with easing. The value is the share of the time, from 0 to 1.</summary>
public static class EaseMath
{
    /// <summary>The next index, or the first one after the last.</summary>
    public static int Wrapped(int i, int min, int wrapAt) => i + 1 == wrapAt ? min : i + 1;

    /// <summary>Slow start and slow end.</summary>
    public static float Hermite(float start, float end, float value) => Numbers.Lerp(start, end, Smooth(value));
    public static Vector3 Hermite(Vector3 start, Vector3 end, float value) => Vector3.Lerp(start, end, Math.Clamp(Smooth(value), 0, 1));

    /// <summary>Slow end.</summary>
    public static float Sinerp(float start, float end, float value) => Numbers.Lerp(start, end, MathF.Sin(value * MathF.PI * 0.5f));
    public static Vector3 Sinerp(Vector3 start, Vector3 end, float value) => Vector3.Lerp(start, end, Math.Clamp(MathF.Sin(value * MathF.PI * 0.5f), 0, 1));

    /// <summary>Slow start.</summary>
    public static float Coserp(float start, float end, float value) => Numbers.Lerp(start, end, 1 - MathF.Cos(value * MathF.PI * 0.5f));

    static float Smooth(float value) => value * value * (3 - 2 * value);
}
