using System.Numerics;

namespace Engine;

/// <summary>
/// A camera that the player can move around its target, between a high, a middle and a low orbit. It moves nearer if a hill or a wall is in
/// the way.
/// </summary>
public sealed class FreeLookCamera : VirtualCamera
{
    /// <summary>The top, middle and bottom orbit.</summary>
    public Orbit[] orbits = [new() { height = 4.5f, radius = 3 }, new() { height = 2.5f, radius = 6 }, new() { height = 0.4f, radius = 4 }];

    /// <summary>The angle around the target in degrees, from -180 to 180. 0 is behind it.</summary>
    public CameraAxis xAxis = new() { value = 0, minimum = -180, maximum = 180, wraps = true, maximumSpeed = 300, inputName = "Mouse X" };

    /// <summary>The height, from the bottom orbit (0) to the top orbit (1).</summary>
    public CameraAxis yAxis = new() { value = 0.5f, minimum = 0, maximum = 1, maximumSpeed = 2, inputName = "Mouse Y" };

    /// <summary>Moves the camera back behind the target when the player has not touched it for a while.</summary>
    public Recentring headingRecentring = new();
    public Recentring verticalRecentring = new();

    /// <summary>The factor for the distance to the target.</summary>
    public float zoom = 1;

    /// <summary>An offset to the right and up in radii of the orbit, to look past the target. The direction of the view stays the same.</summary>
    public Vector2 shoulder;

    /// <summary>An additional angle to the right, in degrees.</summary>
    public float glance;

    /// <summary>The share of its height that it keeps above rising land behind the target.</summary>
    public float aboveLand = 1;

    Vector3 centre;
    float heading, lift;
    bool isPut;

    /// <summary>Keeps the camera's position when the target was turned on the spot.</summary>
    public void StayBehind(float turnedBy)
    {
        xAxis.Move(-turnedBy);
        heading += turnedBy;
    }

    /// <summary>Moves the camera behind the target at once, because the target was moved to another place.</summary>
    public void PutBehind()
    {
        xAxis.value = 0;
        yAxis.value = 0.5f;
        CatchUp();
    }

    /// <summary>Follows the target to another place at once, and keeps its angles.</summary>
    public void CatchUp() => isPut = true;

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

        // A smooth curve through all three orbits.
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
        KeepSight(centre, height, aim.Y, delta, isNew);
    }

    /// <summary>Raises the camera on the way downhill, so that it still looks over the grass. It does not follow cliffs.</summary>
    float Lift(Vector3 place, float height, float delta, bool isNew)
    {
        const float seconds = 0.6f;
        float wanted = Terrain.GroundUnder(place, out float ground) ? Math.Clamp(ground + height * aboveLand - place.Y, 0, Math.Max(height, 0)) : 0;
        return lift = float.Lerp(lift, wanted, isNew ? 1 : Damping.Share(seconds, delta));
    }
}

[ContentRecord]
public sealed class Orbit
{
    /// <summary>The height above the target's feet.</summary>
    public float height;
    public float radius;

    /// <summary>The point to look at, relative to the target.</summary>
    public Vector3 aimOffset;

    /// <summary>The seconds in which the camera follows a turn of the target. Only the value of the middle orbit is used.</summary>
    public float yawDamping = 0.3f;
}

[ContentRecord]
public sealed class Recentring
{
    public bool enabled;

    /// <summary>The seconds without input before it starts.</summary>
    public float wait = 1;

    /// <summary>The duration in seconds.</summary>
    public float time = 2;

    float idle;

    /// <summary>Starts the waiting time again.</summary>
    public void Cancel() => idle = 0;

    internal void Recentre(CameraAxis axis, float centre, float delta)
    {
        idle += delta;
        if (enabled && idle > wait) axis.value = float.Lerp(axis.value, centre, Damping.Share(time, delta));
    }
}
