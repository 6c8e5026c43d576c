namespace Engine;

/// <summary>Throws a round mark on the ground around it: the ring under a target.</summary>
public sealed class Projector : Component
{
    /// <summary>Its texture is what is thrown, its colour tints it.</summary>
    public Material? material;

    /// <summary>Half the height of the mark.</summary>
    public float orthographicSize = 1;
}
