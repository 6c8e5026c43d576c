using System.Numerics;

namespace Engine;

public sealed class BoxCollider : Collider
{
    public Vector3 centre;
    public Vector3 size = Vector3.One;

    public override Bounds Bounds => Bounds.Around(centre, size).Through(Object.ToWorld);
}
