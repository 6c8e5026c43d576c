/*
 * Draws random vectors with a separate draw for each component, so the points fill a box or a
 * square.
 */
using System.Numerics;

namespace Engine;

public static class RandomExtended
{
    public static Vector3 Vector3(Vector3 min, Vector3 max)
    {
        float x = Chance.Range(min.X, max.X), y = Chance.Range(min.Y, max.Y), z = Chance.Range(min.Z, max.Z);
        return new(x, y, z);
    }

    public static Vector2 InsideUnitSquare()
    {
        // The corners are included, so a point can lie up to about 1.41 from the centre.
        float x = Chance.Range(-1f, 1f), y = Chance.Range(-1f, 1f);
        return new(x, y);
    }
}
