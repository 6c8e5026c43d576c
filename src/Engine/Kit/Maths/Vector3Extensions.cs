/*
 * Offers arithmetic and the components of a Vector3 as extension methods, so that they can be
 * chained in one expression. The larger part rearranges components: the name lists, from left to
 * right, which component goes to each place of the result. All nine pairs and all 27 triples
 * exist. The methods keep no state and leave their argument unchanged.
 */
using System.Numerics;

namespace Engine;

public static class Vector3Extensions
{
    /// <summary>
    /// Works on each component, not on the length: (-2, 3, -4) becomes (2, 3, 4).
    /// </summary>
    public static Vector3 Abs(this Vector3 a) => Vector3.Abs(a);

    /// <summary>Divides each component.</summary>
    public static Vector3 Divide(this Vector3 a, Vector3 b) => a / b;

    /// <summary>
    /// As a method this can stand beside the field X, because a float can't be invoked.
    /// </summary>
    public static float X(this Vector3 vector3) => vector3.X;
    public static float Y(this Vector3 vector3) => vector3.Y;
    public static float Z(this Vector3 vector3) => vector3.Z;

    /// <summary>
    /// The pairs are in alphabetical order, and a component that the name leaves out is lost.
    /// </summary>
    public static Vector2 XX(this Vector3 vector3) => new(vector3.X, vector3.X);
    public static Vector2 XY(this Vector3 vector3) => new(vector3.X, vector3.Y);
    /// <summary>
    /// Looks at the point from above: the height y is dropped and z becomes the second component.
    /// Vec2ListScale takes its scale from here, so the order must match Vec2ListToVec3, which turns
    /// y into z.
    /// </summary>
    public static Vector2 XZ(this Vector3 vector3) => new(vector3.X, vector3.Z);
    public static Vector2 YX(this Vector3 vector3) => new(vector3.Y, vector3.X);
    public static Vector2 YY(this Vector3 vector3) => new(vector3.Y, vector3.Y);
    public static Vector2 YZ(this Vector3 vector3) => new(vector3.Y, vector3.Z);
    public static Vector2 ZX(this Vector3 vector3) => new(vector3.Z, vector3.X);
    public static Vector2 ZY(this Vector3 vector3) => new(vector3.Z, vector3.Y);
    public static Vector2 ZZ(this Vector3 vector3) => new(vector3.Z, vector3.Z);

    /// <summary>
    /// The triples are in alphabetical order too, from XXX to ZZZ.
    /// </summary>
    public static Vector3 XXX(this Vector3 vector3) => new(vector3.X, vector3.X, vector3.X);
    public static Vector3 XXY(this Vector3 vector3) => new(vector3.X, vector3.X, vector3.Y);
    public static Vector3 XXZ(this Vector3 vector3) => new(vector3.X, vector3.X, vector3.Z);
    public static Vector3 XYX(this Vector3 vector3) => new(vector3.X, vector3.Y, vector3.X);
    public static Vector3 XYY(this Vector3 vector3) => new(vector3.X, vector3.Y, vector3.Y);
    /// <summary>
    /// Keeps the order, so the result equals the argument.
    /// </summary>
    public static Vector3 XYZ(this Vector3 vector3) => new(vector3.X, vector3.Y, vector3.Z);
    public static Vector3 XZX(this Vector3 vector3) => new(vector3.X, vector3.Z, vector3.X);
    /// <summary>
    /// Swaps y and z, for example between a system with y up and one with z up. A second call
    /// restores the vector.
    /// </summary>
    public static Vector3 XZY(this Vector3 vector3) => new(vector3.X, vector3.Z, vector3.Y);
    public static Vector3 XZZ(this Vector3 vector3) => new(vector3.X, vector3.Z, vector3.Z);
    public static Vector3 YXX(this Vector3 vector3) => new(vector3.Y, vector3.X, vector3.X);
    public static Vector3 YXY(this Vector3 vector3) => new(vector3.Y, vector3.X, vector3.Y);
    public static Vector3 YXZ(this Vector3 vector3) => new(vector3.Y, vector3.X, vector3.Z);
    public static Vector3 YYX(this Vector3 vector3) => new(vector3.Y, vector3.Y, vector3.X);
    public static Vector3 YYY(this Vector3 vector3) => new(vector3.Y, vector3.Y, vector3.Y);
    public static Vector3 YYZ(this Vector3 vector3) => new(vector3.Y, vector3.Y, vector3.Z);
    /// <summary>
    /// Moves the components round by one place: (1, 2, 3) becomes (2, 3, 1). ZXY undoes this.
    /// </summary>
    public static Vector3 YZX(this Vector3 vector3) => new(vector3.Y, vector3.Z, vector3.X);
    public static Vector3 YZY(this Vector3 vector3) => new(vector3.Y, vector3.Z, vector3.Y);
    public static Vector3 YZZ(this Vector3 vector3) => new(vector3.Y, vector3.Z, vector3.Z);
    public static Vector3 ZXX(this Vector3 vector3) => new(vector3.Z, vector3.X, vector3.X);
    /// <summary>
    /// The opposite turn to YZX: (1, 2, 3) becomes (3, 1, 2).
    /// </summary>
    public static Vector3 ZXY(this Vector3 vector3) => new(vector3.Z, vector3.X, vector3.Y);
    public static Vector3 ZXZ(this Vector3 vector3) => new(vector3.Z, vector3.X, vector3.Z);
    /// <summary>
    /// Reverses the order, so a second call restores the vector.
    /// </summary>
    public static Vector3 ZYX(this Vector3 vector3) => new(vector3.Z, vector3.Y, vector3.X);
    public static Vector3 ZYY(this Vector3 vector3) => new(vector3.Z, vector3.Y, vector3.Y);
    public static Vector3 ZYZ(this Vector3 vector3) => new(vector3.Z, vector3.Y, vector3.Z);
    public static Vector3 ZZX(this Vector3 vector3) => new(vector3.Z, vector3.Z, vector3.X);
    public static Vector3 ZZY(this Vector3 vector3) => new(vector3.Z, vector3.Z, vector3.Y);
    public static Vector3 ZZZ(this Vector3 vector3) => new(vector3.Z, vector3.Z, vector3.Z);
}
