using System.Numerics;

namespace Engine;

public static class RandomPositionHandler
{
    /// <summary>A place to walk to, about so far away. Infinite if the dice fell where nobody can walk.</summary>
    public static Vector3 RandomNavSphere(Vector3 origin, float dist, int layermask = Navigation.AllAreas)
    {
        Navigation.Sample(origin + Chance.InBall.Normalised() * dist, out var nearest, dist, layermask);
        return nearest;
    }
}
