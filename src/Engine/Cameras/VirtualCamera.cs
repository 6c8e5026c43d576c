using System.Numerics;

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

/// <summary>
/// A place from which the player may see the world. Of all that are enabled, the one with the highest priority is live; the
/// CameraBrain takes its pose. Without targets it stays where it is put.
/// </summary>
[Unfinished("the camera rig")]
public class VirtualCamera : Component
{
    public int priority = 10;
    public SceneObject? follow;
    public SceneObject? lookAt;
    public Lens lens = new();

    /// <summary>Where it stands beside what it follows, in the target's own axes.</summary>
    public Vector3 followOffset = new(0, 2, -6);

    /// <summary>Seconds that it takes to catch up; 0 is at once.</summary>
    public float followDamping = 0.3f;

    /// <summary>Raises the point that it looks at.</summary>
    public Vector3 lookOffset;
    public float lookDamping = 0.1f;

    /// <summary>When it looks at a target group, it moves back until all members fit into this part of the picture. 0 does not care.</summary>
    public float groupFit;
}
