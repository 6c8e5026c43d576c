namespace Engine;

/// <summary>Adds a glow around bright areas to the camera beside it.</summary>
public sealed class Bloom : Component
{
    public float threshold = 1;
    public int iterations = 3;
    public float intensity;
}
