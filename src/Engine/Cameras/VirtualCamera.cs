using System.Numerics;

namespace Engine;

/// <summary>
/// A place from which the player may see the world. Of all that are enabled, the one with the highest priority is live; the
/// CameraBrain takes its pose. Without targets it stays where it is put.
/// </summary>
public class VirtualCamera : Component
{
    static readonly PerGame<int> lastEnabled = new(() => 0);

    public int priority = 10;
    public SceneObject? follow;
    public SceneObject? lookAt;
    public Lens lens = new();

    /// <summary>Where it stands beside what it follows, turned with the target's heading.</summary>
    public Vector3 followOffset = new(0, 2, -6);

    /// <summary>Seconds that it takes to catch up; 0 is at once.</summary>
    public float followDamping = 0.3f;

    /// <summary>The point that it looks at, in the target's own axes.</summary>
    public Vector3 lookOffset;

    /// <summary>Seconds that its look takes to catch up.</summary>
    public float lookDamping = 0.2f;

    /// <summary>When it looks at a target group, it moves back until all members fit into this part of the picture. 0 does not care.</summary>
    public float groupFit;

    /// <summary>What it does not look through. People, animals and plants are no hindrance.</summary>
    public LayerMask hindrances;

    /// <summary>It stays at least so high above the land that grass and bushes do not fill the picture. 0 does not care.</summary>
    public float aboveGround;

    readonly ClearSight sight = new();

    long lastUpdate = -2;
    int enabledAt;
    Vector3 seenPoint;
    float risen;

    /// <summary>Where following brought it. Its object may be moved on: by a camera above it, or to see a whole group.</summary>
    Vector3 place;

    /// <summary>Seconds that the change to it takes, once, whatever the brain's blends say.</summary>
    internal float? ComesWithin { get; set; }

    /// <summary>Another camera decides when this one is seen.</summary>
    internal bool IsChild => Object.Parent?.Get<IParentCamera>() is not null;

    protected internal override void OnEnabled() => enabledAt = ++lastEnabled.Value;

    /// <summary>Of equal ones, the camera that was enabled last is live.</summary>
    internal bool GoesBefore(VirtualCamera? other) =>
        other.Alive() is not { } best || priority > best.priority || priority == best.priority && enabledAt > best.enabledAt;

    /// <summary>Its pose in this frame. Who was not asked in the last one has nothing to catch up with.</summary>
    internal CameraPose Update(float delta)
    {
        bool isNew = Time.Frame > lastUpdate + 1;
        lastUpdate = Time.Frame;
        Place(delta, isNew);
        return Pose;
    }

    internal virtual CameraPose Pose => CameraPose.Of(Object, lens);

    /// <summary>Puts its object where the picture is to be taken from.</summary>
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
        KeepSight(kept.Position, followOffset.Y, delta, isNew);
    }

    /// <summary>Comes nearer where something stands between it and the feet that it follows at this height.</summary>
    internal void KeepSight(Vector3 feet, float height, float delta, bool isNew)
    {
        if (hindrances != 0) Object.Position = sight.Keep(Object.Position, feet + Vector3.UnitY * Math.Max(height * 0.5f, 1), hindrances, delta, isNew);
    }

    /// <summary>Turns to the target, and steps back if a group does not fit into the picture.</summary>
    internal void LookAtTarget(Vector3 from, Vector3 offset, float delta, bool isNew)
    {
        if (lookAt.Alive() is not { } seen) return;

        seenPoint = Damping.Follow(seenPoint, seen.Position + Vector3.Transform(offset, seen.Rotation), isNew ? 0 : lookDamping, delta);
        var way = seenPoint - from;
        if (groupFit > 0 && seen.Get<TargetGroup>() is { } group)
        {
            float distance = group.Radius / MathF.Sin(Math.Clamp(groupFit * lens.fieldOfView / 2, 1, 89) * MathF.PI / 180);
            if (way.Length() < distance) Object.Position = seenPoint - way.Normalised() * distance;
        }
        if (way.Normalised() != Vector3.Zero) Object.Rotation = Turn.Look(way);
    }

    /// <summary>Rises until no brow of the land with its grass hides whom it follows.</summary>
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

    /// <summary>Where an object faces, in degrees from +z to +x.</summary>
    internal static float Heading(SceneObject thing)
    {
        var forward = thing.Forward;
        return MathF.Atan2(forward.X, forward.Z) * 180 / MathF.PI;
    }
}

/// <summary>A camera that shows what its children see.</summary>
interface IParentCamera;
