using System.Numerics;

namespace Engine;

/// <summary>
/// A possible position of the game's camera. Of all enabled ones, the one with the highest priority is live and used by the <see
/// cref="CameraBrain"/>. Without targets it stays where it is.
/// </summary>
public class VirtualCamera : Component
{
    /// <summary>The seconds in which it moves back when a group grows, for example by an enemy far away.</summary>
    const float secondsForGroup = 0.4f;

    static readonly PerGame<int> lastEnabled = new(() => 0);

    public int priority = 10;
    public SceneObject? follow;
    public SceneObject? lookAt;
    public Lens lens = new();

    /// <summary>The position relative to the target, rotated with the target's heading.</summary>
    public Vector3 followOffset = new(0, 2, -6);

    /// <summary>The seconds in which it follows the target; 0 follows at once.</summary>
    public float followDamping = 0.3f;

    /// <summary>The point to look at, relative to the target.</summary>
    public Vector3 lookOffset;

    /// <summary>The seconds in which its view direction follows the target.</summary>
    public float lookDamping = 0.2f;

    /// <summary>
    /// The part of the picture that a target group should fill at most. The camera moves back for it. 0 ignores the size of the group.
    /// </summary>
    public float groupFit;

    /// <summary>The layers that must not hide the target. People, animals and plants do not belong to them.</summary>
    public LayerMask hindrances;

    /// <summary>The least height above the ground, so that grass does not fill the picture. 0 has no limit.</summary>
    public float aboveGround;

    readonly ClearSight sight = new();

    long lastUpdate = -2;
    int enabledAt;
    Vector3 seenPoint;
    float risen, groupDistance, groupSpeed;

    /// <summary>The position from following the target. The object itself may be moved further, for example to show a whole group.</summary>
    Vector3 place;

    /// <summary>The seconds for the next change to this camera. It replaces the blends of the brain once.</summary>
    public float? ComesWithin { get; set; }

    /// <summary>True if a parent camera decides whether this one is shown.</summary>
    internal bool IsChild => Object.Parent?.Get<IParentCamera>() is not null;

    protected internal override void OnEnabled() => enabledAt = ++lastEnabled.Value;

    /// <summary>True if this camera has priority. Among equal ones, the camera that was enabled last is live.</summary>
    internal bool GoesBefore(VirtualCamera? other) =>
        other.Alive() is not { } best || priority > best.priority || priority == best.priority && enabledAt > best.enabledAt;

    /// <summary>Calculates the pose of this frame. A camera that was not used in the last frame moves to its target at once.</summary>
    internal CameraPose Update(float delta)
    {
        bool isNew = Time.Frame > lastUpdate + 1;
        lastUpdate = Time.Frame;
        Place(delta, isNew);
        return Pose;
    }

    internal virtual CameraPose Pose => CameraPose.Of(Object, lens);

    /// <summary>Moves the object to the camera's position.</summary>
    internal virtual void Place(float delta, bool isNew)
    {
        if (follow.Alive() is { } followed)
        {
            var wanted = followed.Position + Vector3.Transform(followOffset, Turn.Yaw(Heading(followed)));
            Object.Position = place = Damping.Follow(place, wanted, isNew ? 0 : followDamping, delta);
        }
        LookAtTarget(Object.Position, lookOffset, delta, isNew);
        if (follow.Alive() is not { } kept) return;
        if (aboveGround > 0) LookOverLand(kept.Position, delta, isNew);
        KeepSight(kept.Position, followOffset.Y, lookOffset.Y, delta, isNew);
    }

    /// <summary>Moves nearer or up if something hides the target.</summary>
    /// <param name="height">The distance from its feet to the camera.</param>
    /// <param name="aim">The same to the point at which the camera looks.</param>
    internal void KeepSight(Vector3 feet, float height, float aim, float delta, bool isNew)
    {
        if (hindrances == 0) return;

        float seen = Math.Max(height * 0.5f, 1);
        (Object.Position, var turn) = sight.Keep(Object.Position, feet + Vector3.UnitY * seen, Math.Max(0, aim - seen), hindrances, delta, isNew);
        Object.Rotation = turn * Object.Rotation;
    }

    /// <summary>Turns to the target, and moves back if a group does not fit into the picture.</summary>
    internal void LookAtTarget(Vector3 from, Vector3 offset, float delta, bool isNew)
    {
        if (lookAt.Alive() is not { } seen) return;

        seenPoint = Damping.Follow(seenPoint, seen.Position + Vector3.Transform(offset, seen.Rotation), isNew ? 0 : lookDamping, delta);
        var way = seenPoint - from;
        if (groupFit > 0 && seen.Get<TargetGroup>() is { } group)
        {
            float wanted = group.Radius / MathF.Sin(Math.Clamp(groupFit * lens.fieldOfView / 2, 1, 89) * MathF.PI / 180), length = way.Length();
            (groupDistance, wanted) = (Math.Max(groupDistance, length), Math.Max(wanted, length));
            if (isNew) (groupDistance, groupSpeed) = (wanted, 0);
            else groupDistance = Numbers.Smooth(groupDistance, wanted, ref groupSpeed, secondsForGroup, delta);
            if (groupDistance > length) Object.Position -= way.Normalised() * (groupDistance - length);
        }
        if (way.Normalised() != Vector3.Zero) Object.Rotation = Turn.Look(way);
    }

    /// <summary>Moves up until no hill or high grass hides the target.</summary>
    void LookOverLand(Vector3 feet, float delta, bool isNew)
    {
        const int looks = 6;
        const float nearest = 0.75f, most = 6, chest = 1;

        var (eye, seen) = (Object.Position, feet + Vector3.UnitY * chest);
        float missing = 0;
        for (int i = 0; i <= looks; i++)
        {
            float along = nearest * i / looks;
            var at = Vector3.Lerp(eye, seen, along);
            if (Terrain.GroundUnder(at, out float ground)) missing = Math.Max(missing, (ground - at.Y) / (1 - along) + aboveGround);
        }
        risen = float.Lerp(risen, Math.Min(missing, most), isNew ? 1 : Damping.Share(followDamping, delta));
        if (risen == 0) return;

        Object.Position = eye + Vector3.UnitY * risen;
        if (lookAt.Alive() is not null) Object.Rotation = Turn.Look(seenPoint - Object.Position);
    }

    /// <summary>The direction in which an object faces, in degrees from +z towards +x.</summary>
    internal static float Heading(SceneObject thing)
    {
        var forward = thing.Forward;
        return MathF.Atan2(forward.X, forward.Z) * 180 / MathF.PI;
    }
}

/// <summary>Marks a camera that shows the view of its children.</summary>
interface IParentCamera;
