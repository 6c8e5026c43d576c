namespace Engine;

/// <summary>Throws a round mark on the ground below it: the ring under a target.</summary>
[Unfinished("is not drawn")]
public sealed class Projector : Component
{
    public Material? material;

    /// <summary>Half the height of the mark.</summary>
    public float orthographicSize = 1;
    public float far = 20;
}
