/*
 * Offers the components of a vector as methods and builds new vectors from them in the order of
 * the name: (3, 5).YX() is (5, 3).
 */
using System.Numerics;

namespace Engine;

public static class Vector2Extensions
{
    /// <summary>
    /// The call parentheses tell this from the field X, because a float can't be invoked.
    /// </summary>
    public static float X(this Vector2 vector2) => vector2.X;
    public static float Y(this Vector2 vector2) => vector2.Y;
    public static Vector2 XX(this Vector2 vector2) => new(vector2.X, vector2.X);
    public static Vector2 XY(this Vector2 vector2) => new(vector2.X, vector2.Y);
    public static Vector2 YX(this Vector2 vector2) => new(vector2.Y, vector2.X);
    public static Vector2 YY(this Vector2 vector2) => new(vector2.Y, vector2.Y);
}
