using System.Numerics;

namespace Engine;

/// <summary>
/// Adapts clips, which are made for straight walks on level ground, to the actual movement: feet stay where they were put down and stand on
/// the ground, and the body bends and leans into curves.
/// </summary>
sealed class Footing
{
    const float seenWithin = 60, secondsToChange = 0.3f, secondsToEase = 0.6f;

    // In lengths of a leg.
    const float mostClimb = 0.25f, onLandWithin = 0.3f, leap = 2, fullPace = 1.5f, almostStill = 0.25f;

    /// <summary>The fastest change of the ground under a foot, in leg lengths per second, so that the edge of a bridge causes no jolt.</summary>
    const float fastestRise = 2;

    // Degrees for each degree per second of a curve.
    const float neckBend = 0.12f, tailBend = 0.3f, lean = 0.06f, fastestCurve = 130;

    /// <summary>The largest angle in degrees by which the body turns towards its movement, while the head keeps its direction.</summary>
    const float mostDrift = 28;

    const int hips = 0;

    readonly Pose pose;
    readonly Foot[] feet;

    /// <summary>The pose of the clips before it was adapted.</summary>
    readonly PoseBuffer played;
    readonly float legLength;
    readonly Heft heft;
    readonly Flinch flinch;

    Vector3 lastPosition, lastForward;

    /// <summary>Relative to the model, and smoothed, because copies of other players' characters do not move evenly.</summary>
    Vector3 velocity;
    float weight, curve, drift, sunk;
    bool isFitted, strides;

    public Footing(Pose pose)
    {
        this.pose = pose;
        played = new(pose.Model.Nodes.Length);
        var rest = new Pose(pose.Model);
        feet = [.. pose.Model.Limbs.OfType<LimbJoints>().Where(limb => limb.StandsOnGround).Select(limb => new Foot(limb, rest))];
        if (feet is [_, var right, _, var across]) (feet[1], feet[3]) = (across, right); // each beside the one that it steps with
        legLength = feet.Length == 0 ? 0 : feet.Average(foot => foot.LegLength);
        heft = new(legLength, feet.Length);
        flinch = new(legLength);
    }

    /// <summary>Pushes the body after a hit.</summary>
    /// <param name="way">In the model, as long as the head shall swing in degrees.</param>
    public void Push(Vector3 way) => flinch.Push(way);

    /// <summary>Restores the pose of the clips. A transition has to start from it, or the pose would be adapted twice.</summary>
    public void Undo()
    {
        if (isFitted) pose.Local.CopyFrom(played);
    }

    /// <param name="stands">Its clips have it on its feet.</param>
    public void Step(SceneObject model, bool stands, float delta)
    {
        bool isNew = weight == 0;
        isFitted = false;
        weight = Numbers.Toward(weight, stands && feet.Length > 0 && IsSeen(model) ? 1 : 0, delta / secondsToChange);
        flinch.Step(delta);
        if (weight == 0)
        {
            if (!flinch.IsOver) ThrowInTheAir();
            return;
        }

        var toWorld = model.ToWorld;
        if (!Matrix4x4.Invert(toWorld, out var fromWorld)) return;

        var went = Vector3.TransformNormal(toWorld.Translation - lastPosition, fromWorld);
        var forward = (model.Forward with { Y = 0 }).Normalised();
        float turning = Numbers.AngleAbout(lastForward, forward, Vector3.UnitY) / delta;
        (lastPosition, lastForward) = (toWorld.Translation, forward);
        if (isNew || went.Length() > leap * legLength || MathF.Abs(turning) > fastestCurve * 10)
        {
            foreach (var foot in feet) foot.Begin(Vector3.Transform(foot.In(pose), toWorld));
            went = default;
            velocity = default;
            turning = 0;
            curve = 0;
            drift = 0;
            strides = false;
            heft.Rest();
        }

        var before = velocity;
        velocity = Damping.Follow(velocity, went / delta, secondsToChange, delta);
        float pace = Math.Clamp(velocity.Z / (fullPace * legLength), 0, 1);
        heft.Step((velocity - before) / delta, Math.Clamp(turning, -fastestCurve, fastestCurve) * (1 - pace), delta);
        float ease = Damping.Share(secondsToEase, delta);
        curve = float.Lerp(curve, Math.Clamp(turning, -fastestCurve, fastestCurve) * pace, ease);
        drift = float.Lerp(drift, Math.Clamp(float.RadiansToDegrees(MathF.Atan2(velocity.X, velocity.Z)), -mostDrift, mostDrift) * pace, ease);
        var along = Turn.Yaw(drift * weight);

        var land = LandUnder(toWorld, fromWorld);
        float mostRise = fastestRise * legLength * delta;
        int mayLift = (feet.Length + 1) / 2;
        foreach (var foot in feet)
            if (foot.IsLifted) mayLift--;
        bool strode = strides;
        strides = velocity.Z > almostStill * legLength;
        if (strode && !strides) heft.Settle(toRight: feet[0].IsLifted);
        float lowest = 0;
        foreach (var foot in feet)
        {
            foot.Step(Vector3.Transform(foot.In(pose), along), toWorld, fromWorld, strides, ref mayLift, delta);
            float ground = land is null ? 0 : Math.Clamp(HeightOf(land, foot.Place, toWorld, fromWorld), -mostClimb * legLength, mostClimb * legLength);
            foot.Ground = Numbers.Toward(foot.Ground, ground, mostRise);
            lowest = MathF.Min(lowest, foot.Ground);
        }
        sunk = float.Lerp(sunk, lowest, ease);

        played.CopyFrom(pose.Local);
        isFitted = true;
        Carry(along);
        foreach (var foot in feet) foot.Put(pose, weight);
        pose.Unfold();
    }

    void ThrowInTheAir()
    {
        played.CopyFrom(pose.Local);
        isFitted = true;
        flinch.Throw(pose, hips, 0);
        pose.Unfold();
    }

    /// <summary>Lowers the body to its lowest foot, leans it into curves, and applies its weight.</summary>
    void Carry(Quaternion along)
    {
        pose.Local.Moves[hips] = Vector3.Transform(pose.Local.Moves[hips], along) + Vector3.UnitY * (sunk * weight);
        float bend = curve * weight;
        if (MathF.Abs(bend) + MathF.Abs(drift) > 0.1f)
        {
            pose.Bend(pose.Model.NeckNodes, bend * neckBend - drift * weight);
            pose.Bend(pose.Model.TailNodes, -bend * tailBend);
            pose.Local.Turns[hips] = along * Turn.By(new(0, 0, -bend * lean)) * pose.Local.Turns[hips];
        }
        heft.Lean(pose, hips, weight);
        flinch.Throw(pose, hips, weight);
        pose.Unfold();
    }

    /// <summary>Null on bridges and floors, which are level.</summary>
    Terrain? LandUnder(in Matrix4x4 toWorld, in Matrix4x4 fromWorld) =>
        Terrain.Active.Alive() is { } land && MathF.Abs(HeightOf(land, Vector3.Zero, toWorld, fromWorld)) < onLandWithin * legLength ? land : null;

    /// <summary>The height of the terrain at a point, both relative to the model.</summary>
    static float HeightOf(Terrain land, Vector3 place, in Matrix4x4 toWorld, in Matrix4x4 fromWorld)
    {
        var there = Vector3.Transform(place with { Y = 0 }, toWorld);
        return Vector3.Transform(there with { Y = land.Object.Position.Y + land.HeightAt(there) }, fromWorld).Y;
    }

    static bool IsSeen(SceneObject model) =>
        Camera.Main.Alive() is not { } camera || Vector3.DistanceSquared(camera.Object.Position, model.Position) < seenWithin * seenWithin;
}
