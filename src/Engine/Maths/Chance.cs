#pragma warning disable RS0030 // the only place that may create random numbers
using System.Numerics;

namespace Engine;

/// <summary>The random numbers of the game. They can be repeated with the same seed, because the engine itself does not use them.</summary>
public static class Chance
{
    static readonly PerGame<Random> dice = new(() => new Random(), lasting: true);

    public static void Seed(int seed) => dice.Value = new Random(seed);

    /// <summary>A number from 0 to 1, both included.</summary>
    public static float Value => (float)(dice.Value.Next(0x1000001) / (double)0x1000000);

    /// <summary>The upper limit is excluded. If both limits are equal, that number is returned.</summary>
    public static int Range(int from, int to) => from == to ? from : from < to ? dice.Value.Next(from, to) : dice.Value.Next(to + 1, from + 1);

    /// <summary>Both limits are included.</summary>
    public static float Range(float from, float to) => float.Lerp(from, to, Value);

    public static Vector2 InDisc
    {
        get
        {
            var (sine, cosine) = MathF.SinCos(Value * MathF.Tau);
            return new Vector2(cosine, sine) * MathF.Sqrt(Value);
        }
    }

    public static Vector3 InBall => OnSphere * MathF.Cbrt(Value);

    public static Vector3 OnSphere
    {
        get
        {
            float height = Range(-1f, 1f), around = MathF.Sqrt(1 - height * height);
            var (sine, cosine) = MathF.SinCos(Value * MathF.Tau);
            return new(cosine * around, height, sine * around);
        }
    }
}
