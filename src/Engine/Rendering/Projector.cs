namespace Engine;

/// <summary>Projects a round mark on the ground, for example the ring under a target.</summary>
public sealed class Projector : Component
{
    /// <summary>Its texture is projected, in its colour.</summary>
    public Material? material;

    /// <summary>Half the height of the mark.</summary>
    public float orthographicSize = 1;
}
