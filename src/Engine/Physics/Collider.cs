using System.Numerics;

namespace Engine;

/// <summary>A shape that others run into, or, as a trigger, notice that they have entered.</summary>
[Unfinished("collides with nothing")]
public abstract class Collider : Component
{
    public bool isTrigger;

    /// <summary>The box around it, where it stands at this moment.</summary>
    public abstract Bounds Bounds { get; }

    /// <summary>As a query for all colliders, but for this one alone.</summary>
    public bool Ray(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity)
    {
        hit = default;
        return false;
    }
}
