/*
 * Repeats or swaps the components in the order of the name: (3, 5).YX() is (5, 3) and (3, 5).YY()
 * is (5, 5).
 */
namespace Engine;

public static class Vector2IntExtensions
{
    public static Vector2Int XX(this Vector2Int vector2int) => new(vector2int.X, vector2int.X);
    public static Vector2Int YX(this Vector2Int vector2int) => new(vector2int.Y, vector2int.X);
    public static Vector2Int YY(this Vector2Int vector2int) => new(vector2int.Y, vector2int.Y);
}
