using System.Numerics;

namespace Engine;

/// <summary>Vectors made of the components that the name lists: <c>v.x0z()</c>.</summary>
public static partial class Vector3Swizzles
{
    public static Vector3 x0z(this Vector3 a) => new(a.X, 0, a.Z);
}
