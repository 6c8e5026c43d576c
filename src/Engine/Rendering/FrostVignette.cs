namespace Engine;

/// <summary>Adds frost at the edges of the picture to the camera beside it.</summary>
public sealed class FrostVignette : Component
{
    /// <summary>From 0 (none) to 1 (only a small hole in the middle remains).</summary>
    public float amount;
}
