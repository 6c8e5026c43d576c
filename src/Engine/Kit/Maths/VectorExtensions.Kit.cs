using System.Numerics;

namespace Engine;

public static partial class VectorExtensions
{
    /// <summary>Multiplies each component.</summary>
    public static Vector3 Multiply(this Vector3 a, Vector3 b) => a * b;

    public static bool VectorContainsInfinity(this Vector3 vec) => float.IsInfinity(vec.X) || float.IsInfinity(vec.Y) || float.IsInfinity(vec.Z);

    /// <summary>Converts points of a map to points on the ground: y becomes z.</summary>
    public static List<Vector3> Vec2ListToVec3(this IList<Vector2> list) => [.. list.Select(v => new Vector3(v.X, 0, v.Y))];

    public static List<Vector3> Vec3ListAdd(this IList<Vector3> list, Vector3 addition) => [.. list.Select(v => v + addition)];

    /// <summary>Scales points. A scale of 0 in one direction keeps them flat.</summary>
    public static List<Vector3> Vec3ListScale(this IList<Vector3> list, Vector3 scale, bool divide) =>
        [.. list.Select(v => divide ? new Vector3(v.X / scale.X, scale.Y == 0 ? 0 : v.Y / scale.Y, v.Z / scale.Z) : v * scale)];

    /// <summary>Scales points of a map, whose y is the z of the ground.</summary>
    public static List<Vector2> Vec2ListScale(this IList<Vector2> list, Vector3 scale, bool divide) =>
        [.. list.Select(v => divide ? v / scale.XZ() : v * scale.XZ())];

    /// <summary>The smallest component. With over0, the smallest positive one, or infinity if there is none.</summary>
    public static float MinValue(this Vector3 a, bool over0 = false)
    {
        return MathF.Min(Value(a.X), MathF.Min(Value(a.Y), Value(a.Z)));

        float Value(float component) => over0 && component <= 0 ? float.PositiveInfinity : component;
    }
}
