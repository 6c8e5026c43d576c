using System.Numerics;

namespace Engine;

/// <summary>A foot that holds on to the ground while its clips have it down, and makes up for that while they have it in the air.</summary>
sealed class Foot(LimbJoints limb, Pose rest)
{
    // In lengths of the leg.
    const float gripsBelow = 0.025f, isFreeAbove = 0.06f, mostShift = 0.42f, bearableShift = 0.1f, stepHeight = 0.08f;

    const float secondsToCatchUp = 0.18f, secondsOfPatience = 0.7f, patienceAtRest = 0.08f, secondsOfStep = 0.26f;

    /// <summary>Lengths of the leg per second: a foot that lets go swings, it does not snap.</summary>
    const float fastestCatchUp = 4;

    readonly float soleHeight = rest[limb.Point].Position.Y;

    /// <summary>From where the clips have the foot to where it is, and how far the ground has pulled at it since it came down.</summary>
    Vector3 shift, pulled;

    /// <summary>Where the clips had it in the world, a frame ago.</summary>
    Vector3 last;
    float secondsDown, stepLeft;

    public float LegLength { get; } = Vector3.Distance(rest[limb.Root].Position, rest[limb.Point].Position);

    /// <summary>In the model, over level ground.</summary>
    public Vector3 Place { get; private set; }

    /// <summary>How much higher the ground is there.</summary>
    public float Ground { get; set; }

    public bool IsLifted { get; private set; }

    public Vector3 In(Pose pose) => pose[limb.Point].Position;

    public void Begin(Vector3 inWorld)
    {
        last = inWorld;
        shift = default;
        pulled = default;
        secondsDown = 0;
        stepLeft = 0;
        IsLifted = false;
    }

    /// <param name="played">Where the clips have it now, in the model.</param>
    /// <param name="strides">The next stride will lift the foot anyway. Otherwise it puts itself right at once.</param>
    public void Step(Vector3 played, in Matrix4x4 toWorld, in Matrix4x4 fromWorld, bool strides, ref int mayLift, float delta)
    {
        var now = Vector3.Transform(played, toWorld);
        var slip = Vector3.TransformNormal(now - last, fromWorld) with { Y = 0 };
        last = now;

        // Who has come to stand askew puts his feet right, one after the other, or on four legs across.
        if (secondsDown > (strides ? secondsOfPatience : patienceAtRest) && mayLift > 0 && shift.Length() > bearableShift * LegLength)
        {
            (stepLeft, pulled) = (secondsOfStep, default);
            mayLift--;
        }
        stepLeft = MathF.Max(0, stepLeft - delta);
        played.Y += MathF.Sin(stepLeft / secondsOfStep * MathF.PI) * stepHeight * LegLength;

        float free = Numbers.Share(gripsBelow, isFreeAbove, (played.Y - soleHeight) / LegLength);
        if (IsLifted && free == 0) pulled = default;
        IsLifted = stepLeft > 0 || free == 1 || IsLifted && free > 0;
        secondsDown = IsLifted ? 0 : secondsDown + delta;
        if (!IsLifted && secondsDown < secondsOfPatience) pulled += slip * (1 - free);

        // Puts the foot down ahead by half of the last shift, so that the leg does not have to reach too far in either direction.
        shift -= slip * (1 - free);
        shift = Numbers.Toward(shift, Damping.Follow(shift, pulled / 2, secondsToCatchUp, delta * free), fastestCatchUp * LegLength * delta);
        shift = Numbers.Toward(Vector3.Zero, shift, mostShift * LegLength);
        Place = played + shift;
    }

    public void Put(Pose pose, float weight) => LimbReach.Bend(pose, limb, Place + Vector3.UnitY * Ground, Quaternion.Identity, weight, 0);
}
