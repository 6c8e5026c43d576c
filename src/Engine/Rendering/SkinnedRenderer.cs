using System.Numerics;

namespace Engine;

/// <summary>Shows a mesh that follows a skeleton.</summary>
public sealed class SkinnedRenderer : Renderer
{
    public Mesh? mesh;

    /// <summary>
    /// One per bone, from the mesh at rest to where the animation has it now, within the object's space. Whoever animates writes them in
    /// place; without any the mesh is shown at rest.
    /// </summary>
    [FromCode] public Matrix4x4[] bones = [];

    /// <summary>The box that no pose leaves, in the object's space. Without it, the mesh at rest with some room around.</summary>
    [FromCode] public Bounds? reach;

    internal override Mesh? ShownMesh => mesh;

    public override Bounds Bounds
    {
        get
        {
            if (reach is { } known) return known.Through(Object.ToWorld);
            if (mesh is null) return new Bounds(Object.Position, Object.Position);

            var rest = mesh.Bounds;
            return Bounds.Around(rest.Centre, rest.Size * 1.3f).Through(Object.ToWorld);
        }
    }
}
