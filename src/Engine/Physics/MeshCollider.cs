namespace Engine;

/// <summary>Collides with the triangles of a mesh; a convex one is filled.</summary>
public sealed class MeshCollider : Collider
{
    public Mesh? mesh;
    public bool isConvex;

    public override Bounds Bounds => default;
}
