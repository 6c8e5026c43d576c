namespace Engine;

/// <summary>Lets bright places shine beyond their edges, for the camera beside it.</summary>
public sealed class Bloom : Component
{
    public float threshold = 1;
    public int iterations = 3;
    public float intensity;
}
