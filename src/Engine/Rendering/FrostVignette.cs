namespace Engine;

/// <summary>Frost that grows from the edges of the picture, for the camera beside it.</summary>
public sealed class FrostVignette : Component
{
    /// <summary>0 is none, 1 leaves a small hole in the middle.</summary>
    public float amount;
}
