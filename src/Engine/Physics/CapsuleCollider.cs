using System.Numerics;

namespace Engine;

/// <summary>An upright roll with round ends.</summary>
public sealed class CapsuleCollider : Collider
{
    public Vector3 centre;
    public float radius = 0.5f;

    /// <summary>With both ends.</summary>
    public float height = 2;

    public override Bounds Bounds => Bounds.Around(centre, new(radius * 2, height, radius * 2)).Through(Object.ToWorld);
}
