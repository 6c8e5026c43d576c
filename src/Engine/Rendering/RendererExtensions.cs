namespace Engine;

public static partial class RendererExtensions
{
    /// <summary>Half of its longest side.</summary>
    public static float Radius(this Renderer renderer) => (renderer.Bounds.Size / 2).MaxValue();
}
