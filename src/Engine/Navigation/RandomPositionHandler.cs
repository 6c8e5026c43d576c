using System.Numerics;

namespace Engine;

public static class RandomPositionHandler
{
    /// <summary>A random walkable point at about this distance. Infinite if none was found.</summary>
    public static Vector3 RandomNavSphere(Vector3 origin, float dist, int layermask = Navigation.AllAreas)
    {
        Navigation.Sample(origin + Chance.InBall.Normalised() * dist, out var nearest, dist, layermask);
        return nearest;
    }
}
