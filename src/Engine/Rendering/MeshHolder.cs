namespace Engine;

/// <summary>Holds a mesh for a renderer or collider beside it.</summary>
public sealed class MeshHolder : Component
{
    public Mesh? mesh;
}
