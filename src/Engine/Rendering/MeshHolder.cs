namespace Engine;

/// <summary>The mesh that a renderer beside it shows, or a collider takes.</summary>
public sealed class MeshHolder : Component
{
    public Mesh? mesh;
}
