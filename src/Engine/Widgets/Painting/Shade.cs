using System.Numerics;

namespace Engine;

/// <summary>Blends colours with warm white and cool black, because pure ones make them dull.</summary>
public static class Shade
{
    static readonly Vector3 light = new(1, 0.985f, 0.9f), dark = new(0.09f, 0.09f, 0.234f);

    public static Vector3 Lighter(Vector3 colour, float share) => Vector3.Lerp(colour, light, share);
    public static Vector3 Darker(Vector3 colour, float share) => Vector3.Lerp(colour, dark + colour * 0.12f, share);
}
