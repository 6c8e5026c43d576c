/*
 * Rearranges the two components of a vector into two, three or four, in the manner of shader
 * languages. Each method returns a new value and leaves its argument unchanged. For each length
 * all arrangements of x and y exist, and two more methods put a 0 in as a third component.
 */
using System.Numerics;

namespace Engine;

/// <summary>Vectors made of the components that the name lists: <c>v.yx()</c>.</summary>
public static class Vector2Swizzles
{
    public static Vector2 xx(this Vector2 a) => new(a.X, a.X);
    public static Vector2 yx(this Vector2 a) => new(a.Y, a.X);
    public static Vector2 xy(this Vector2 a) => new(a.X, a.Y);
    public static Vector2 yy(this Vector2 a) => new(a.Y, a.Y);
    /// <summary>
    /// Places the point in the plane z = 0: (3, 5) becomes (3, 5, 0).
    /// </summary>
    public static Vector3 xy0(this Vector2 a) => new(a.X, a.Y, 0);

    /// <summary>
    /// The eight arrangements follow in a fixed order in which the first letter changes fastest, so
    /// a gap or a swapped pair is easy to spot.
    /// </summary>
    public static Vector3 xxx(this Vector2 a) => new(a.X, a.X, a.X);
    public static Vector3 yxx(this Vector2 a) => new(a.Y, a.X, a.X);
    public static Vector3 xyx(this Vector2 a) => new(a.X, a.Y, a.X);
    public static Vector3 yyx(this Vector2 a) => new(a.Y, a.Y, a.X);
    public static Vector3 xxy(this Vector2 a) => new(a.X, a.X, a.Y);
    public static Vector3 yxy(this Vector2 a) => new(a.Y, a.X, a.Y);
    public static Vector3 xyy(this Vector2 a) => new(a.X, a.Y, a.Y);
    public static Vector3 yyy(this Vector2 a) => new(a.Y, a.Y, a.Y);
    /// <summary>
    /// Here y moves to z, as in Vec2ListToVec3: (3, 5) becomes (3, 0, 5).
    /// </summary>
    public static Vector3 x0y(this Vector2 a) => new(a.X, 0, a.Y);

    /// <summary>
    /// The sixteen arrangements are in the same order as the ones of three. For example, (3,
    /// 5).yxxy() is (5, 3, 3, 5).
    /// </summary>
    public static Vector4 xxxx(this Vector2 a) => new(a.X, a.X, a.X, a.X);
    public static Vector4 yxxx(this Vector2 a) => new(a.Y, a.X, a.X, a.X);
    public static Vector4 xyxx(this Vector2 a) => new(a.X, a.Y, a.X, a.X);
    public static Vector4 yyxx(this Vector2 a) => new(a.Y, a.Y, a.X, a.X);
    public static Vector4 xxyx(this Vector2 a) => new(a.X, a.X, a.Y, a.X);
    public static Vector4 yxyx(this Vector2 a) => new(a.Y, a.X, a.Y, a.X);
    public static Vector4 xyyx(this Vector2 a) => new(a.X, a.Y, a.Y, a.X);
    public static Vector4 yyyx(this Vector2 a) => new(a.Y, a.Y, a.Y, a.X);
    public static Vector4 xxxy(this Vector2 a) => new(a.X, a.X, a.X, a.Y);
    public static Vector4 yxxy(this Vector2 a) => new(a.Y, a.X, a.X, a.Y);
    public static Vector4 xyxy(this Vector2 a) => new(a.X, a.Y, a.X, a.Y);
    public static Vector4 yyxy(this Vector2 a) => new(a.Y, a.Y, a.X, a.Y);
    public static Vector4 xxyy(this Vector2 a) => new(a.X, a.X, a.Y, a.Y);
    public static Vector4 yxyy(this Vector2 a) => new(a.Y, a.X, a.Y, a.Y);
    public static Vector4 xyyy(this Vector2 a) => new(a.X, a.Y, a.Y, a.Y);
    public static Vector4 yyyy(this Vector2 a) => new(a.Y, a.Y, a.Y, a.Y);
}
