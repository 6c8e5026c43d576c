using System.Numerics;

namespace Engine;

public sealed class SphereCollider : Collider
{
    public Vector3 centre;
    public float radius = 0.5f;

    public override Bounds Bounds => Bounds.Around(centre, new(radius * 2)).Through(Object.ToWorld);
}
