namespace Engine;

/// <summary>Draws the particles of the system beside it, each as a small picture that faces the camera, or as a mesh.</summary>
public sealed class ParticleRenderer : Renderer
{
    public Mesh? mesh;

    /// <summary>How much longer a particle gets by each unit of its speed.</summary>
    public float stretch;

    public override Bounds Bounds => new(Object.Position, Object.Position);
}
