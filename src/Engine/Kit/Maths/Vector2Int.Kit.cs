/*
 * Lets these vectors be subtracted by component and passed where a Vector2 is expected, without a
 * cast.
 */
using System.Numerics;

namespace Engine;

public partial record struct Vector2Int
{
    public static Vector2Int operator -(Vector2Int a, Vector2Int b) => new(a.X - b.X, a.Y - b.Y);
    public static implicit operator Vector2(Vector2Int v) => new(v.X, v.Y);
}
