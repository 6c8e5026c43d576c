using System.Numerics;

namespace Engine;

public static partial class VectorExtensions
{
    public static float SqrDistance(this Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b);

    public static float MaxValue(this Vector3 a) => MathF.Max(a.X, MathF.Max(a.Y, a.Z));

    /// <summary>Converts points of a map that were stored with a third number, which is ignored.</summary>
    public static List<Vector3> Vec2ListToVec3(this IList<Vector3> list) => [.. list.Select(v => new Vector3(v.X, 0, v.Y))];
}
