using System.Numerics;

namespace Engine;

/// <summary>
/// Circles around what it follows, as the player wishes, between a high, a middle and a low orbit. Where a hill or a wall is in the
/// way it comes nearer.
/// </summary>
public sealed class FreeLookCamera : VirtualCamera
{
    /// <summary>Top, middle, bottom.</summary>
    public Orbit[] orbits = [new() { height = 4.5f, radius = 3 }, new() { height = 2.5f, radius = 6 }, new() { height = 0.4f, radius = 4 }];

    /// <summary>Around the target, in degrees, -180 to 180; 0 is behind it.</summary>
    public CameraAxis xAxis = new() { value = 0, minimum = -180, maximum = 180, wraps = true, maximumSpeed = 300, inputName = "Mouse X" };

    /// <summary>0 is the bottom orbit, 1 the top.</summary>
    public CameraAxis yAxis = new() { value = 0.5f, minimum = 0, maximum = 1, maximumSpeed = 2, inputName = "Mouse Y" };

    /// <summary>Swings back behind the target when the player leaves the camera alone.</summary>
    public Recentring headingRecentring = new();
    public Recentring verticalRecentring = new();

    /// <summary>How far away it stands, in usual distances.</summary>
    public float zoom = 1;

    /// <summary>To the right and up, in radii of its orbit: it looks past what it follows, and still the same way.</summary>
    public Vector2 shoulder;

    /// <summary>Degrees to the right, beside those that the player chose.</summary>
    public float glance;

    Vector3 centre;
    float heading, lift;
    bool isPut;

    /// <summary>What it follows was turned on the spot, and shall be seen from where it was.</summary>
    public void StayBehind(float turnedBy)
    {
        xAxis.Move(-turnedBy);
        heading += turnedBy;
    }

    /// <summary>What it follows was put somewhere else: it stands behind it at once.</summary>
    public void PutBehind() => (xAxis.value, yAxis.value, isPut) = (0, 0.5f, true);

    public FreeLookCamera() => hindrances = LayerMask.Of("Default", "Terrain", "floor");

    internal override void Place(float delta, bool isNew)
    {
        if (follow.Alive() is not { } followed) return;

        isNew |= isPut;
        isPut = false;
        if (xAxis.ReadInput(delta)) headingRecentring.Cancel();
        if (yAxis.ReadInput(delta)) verticalRecentring.Cancel();
        headingRecentring.Recentre(xAxis, 0, delta);
        verticalRecentring.Recentre(yAxis, 0.5f, delta);

        // Through all three orbits in one bow.
        float y = yAxis.value, top = y * (2 * y - 1), middle = 4 * y * (1 - y), bottom = (1 - 2 * y) * (1 - y);
        var (high, half, low) = (orbits[0], orbits[1], orbits[2]);
        float height = high.height * top + half.height * middle + low.height * bottom;
        float radius = high.radius * top + half.radius * middle + low.radius * bottom;
        var aim = high.aimOffset * top + half.aimOffset * middle + low.aimOffset * bottom;
        (height, radius) = (float.Lerp(aim.Y, height, zoom), radius * zoom);

        heading = Damping.FollowAngle(heading, Heading(followed), isNew ? 0 : half.yawDamping, delta);
        centre = Damping.Follow(centre, followed.Position, isNew ? 0 : followDamping, delta);
        var turned = Turn.Yaw(heading + xAxis.value + glance);
        var place = centre + Vector3.Transform(new Vector3(0, height + shoulder.Y * radius, -radius), turned);
        place.Y += Lift(place, height, delta, isNew);
        Object.Position = place + Vector3.Transform(Vector3.UnitX * (shoulder.X * radius), turned);
        LookAtTarget(place, aim + lookOffset, delta, isNew);
        KeepSight(centre, height, delta, isNew);
    }

    /// <summary>On the way downhill it stands higher, and still looks over the grass. It climbs no cliffs.</summary>
    float Lift(Vector3 place, float height, float delta, bool isNew)
    {
        const float seconds = 0.6f;
        float wanted = Terrain.GroundUnder(place, out float ground) ? Math.Clamp(ground + height - place.Y, 0, Math.Max(height, 0)) : 0;
        return lift = float.Lerp(lift, wanted, isNew ? 1 : Damping.Share(seconds, delta));
    }
}

[ContentRecord]
public sealed class Orbit
{
    /// <summary>Above the target's feet.</summary>
    public float height;
    public float radius;

    /// <summary>The point of the target that is aimed at, in the target's own axes.</summary>
    public Vector3 aimOffset;

    /// <summary>Seconds that the camera takes to follow a turn of its target. That of the middle orbit counts.</summary>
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

    float idle;

    /// <summary>The wait begins again.</summary>
    public void Cancel() => idle = 0;

    internal void Recentre(CameraAxis axis, float centre, float delta)
    {
        idle += delta;
        if (enabled && idle > wait) axis.value = float.Lerp(axis.value, centre, Damping.Share(time, delta));
    }
}
