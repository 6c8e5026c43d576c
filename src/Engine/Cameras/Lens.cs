namespace Engine;

/// <summary>How much a camera sees.</summary>
[ContentRecord]
public sealed class Lens
{
    /// <summary>From top to bottom, in degrees.</summary>
    public float fieldOfView = 50;
    public float near = 0.2f;
    public float far = 600;

    /// <summary>Half the height of the picture, for cameras without perspective.</summary>
    public float orthographicSize = 10;
}
