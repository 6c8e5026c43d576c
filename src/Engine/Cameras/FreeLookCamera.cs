using System.Numerics;

namespace Engine;

/// <summary>
/// Circles around what it follows, as the player wishes, between a high, a middle and a low orbit. It looks over hills and walls
/// by coming nearer.
/// </summary>
[Unfinished("the camera rig")]
public sealed class FreeLookCamera : VirtualCamera
{
    /// <summary>Top, middle, bottom.</summary>
    public Orbit[] orbits = [new() { height = 4.5f, radius = 3 }, new() { height = 2.5f, radius = 6 }, new() { height = 0.4f, radius = 4 }];

    /// <summary>Around the target, in degrees, -180 to 180; 0 is behind it.</summary>
    public CameraAxis xAxis = new() { value = 0, minimum = -180, maximum = 180, wraps = true, maximumSpeed = 300, inputName = "Mouse X" };

    /// <summary>0 is the bottom orbit, 1 the top.</summary>
    public CameraAxis yAxis = new() { value = 0.5f, minimum = 0, maximum = 1, maximumSpeed = 2, inputName = "Mouse Y" };

    /// <summary>Swings back behind the target when the player leaves it alone.</summary>
    public Recentring headingRecentring = new();
    public Recentring verticalRecentring = new();
}

[ContentRecord]
public sealed class Orbit
{
    /// <summary>Above the target's feet.</summary>
    public float height;
    public float radius;

    /// <summary>The point of the target that is aimed at, in the target's own axes.</summary>
    public Vector3 aimOffset;

    /// <summary>Seconds that the camera takes to follow a turn of its target.</summary>
    public float yawDamping = 0.3f;
}

[ContentRecord]
public sealed class Recentring
{
    public bool enabled;

    /// <summary>Seconds without a touch before it begins.</summary>
    public float wait = 1;

    /// <summary>Seconds that it takes.</summary>
    public float time = 2;

    /// <summary>The wait begins again.</summary>
    public void Cancel() { }
}
