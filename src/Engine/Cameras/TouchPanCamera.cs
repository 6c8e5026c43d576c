using System.Numerics;

namespace Engine;

/// <summary>Lets the player push the land about with a finger and come nearer with two. It steers its own object, beside the rig.</summary>
[Unfinished("the camera rig")]
public sealed class TouchPanCamera : Component
{
    public float zoom = 1;
    public float nearestZoom = 0.4f, farthestZoom = 1.6f;

    /// <summary>Where it may stand, as x and z.</summary>
    public Vector2 boundsMin = new(-500, -500), boundsMax = new(500, 500);

    public event Action? DragStarted { add { } remove { } }
}
