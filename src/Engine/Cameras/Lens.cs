namespace Engine;

/// <summary>The field of view and clipping distances of a camera.</summary>
[ContentRecord]
public sealed class Lens
{
    /// <summary>The vertical field of view in degrees.</summary>
    public float fieldOfView = 50;
    public float near = 0.2f;
    public float far = 1000; // with less, the mountains around an area would fade into the sky

    /// <summary>Half the height of the picture, for cameras without perspective.</summary>
    public float orthographicSize = 10;
}
