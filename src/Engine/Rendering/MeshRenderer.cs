namespace Engine;

/// <summary>Draws the mesh of the holder beside it.</summary>
public sealed class MeshRenderer : Renderer
{
    MeshHolder? holder;

    public Mesh? Mesh => (holder = holder.Alive() ?? Object.Get<MeshHolder>())?.mesh;

    internal override Mesh? ShownMesh => Mesh;

    public override Bounds Bounds => Mesh?.Bounds.Through(Object.ToWorld) ?? new Bounds(Object.Position, Object.Position);
}
