namespace Modeller;

static class Curves
{
    /// <summary>0 below the first value, 1 above the second, and a smooth transition between them.</summary>
    public static float Step(float from, float to, float x) => Soft(Math.Clamp((x - from) / (to - from), 0, 1));

    public static float Soft(float x) => x * x * (3 - 2 * x);

    /// <summary>A number from 0 to 1 that looks random and is always the same for a place.</summary>
    public static float Chance(Vector3 place)
    {
        float s = MathF.Sin(Vector3.Dot(place, new(12.99f, 78.23f, 37.72f))) * 43758.55f;
        return s - MathF.Floor(s);
    }

    /// <summary>Smooth hills and valleys between -1 and 1.</summary>
    public static float Waves(Vector3 p) =>
        (MathF.Sin(p.X * 1.7f + p.Y * 2.3f) + MathF.Sin(p.Y * 1.9f - p.Z * 2.1f + 1) + MathF.Sin(p.Z * 1.3f + p.X * 2.7f + 2)) / 3;
}
