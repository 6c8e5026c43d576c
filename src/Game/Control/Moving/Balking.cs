namespace PexloGames;

/// <summary>
/// Lets a mount avoid obstacles while the rider only drives forward. It walks round rocks and trunks, turns until it goes along the
/// shore of deep water, and back from steep drops. Along walls the rider has to steer himself.
/// </summary>
sealed class Balking(JoyPawn joyPawn)
{
    const float heldPace = 0.35f, freePace = 0.8f, patience = 0.3f, patienceAtShore = 0.6f, lookAsideDistance = 5, secondsBetweenSnorts = 5;
    const float feelDistance = 2, shoreDistance = 40, leastDrop = 0.7f;
    const int mostDegreesAlongShore = 140;

    /// <summary>In water it never turns right round, away from where he wants to go.</summary>
    const float mostDegrees = 360, mostDegreesInWater = 130;

    readonly DeepWater deepWater = new(joyPawn);

    /// <summary>Seconds. After a full turn without a way out, as in a pool with steep banks, the mount waits for its rider.</summary>
    float turnedFor;

    float heldFor, side;
    double snortedAt = double.NegativeInfinity;

    /// <summary>The part of its usual turning speed that it adds by itself: 1 is right, 0 is none.</summary>
    public float Turn(float forward)
    {
        float pace = (joyPawn.vel with { Y = 0 }).Length() / (joyPawn.MovementProfile.groundMoveSpeed * MathF.Max(forward, 0.1f));
        heldFor = forward > 0 && pace < (side == 0 ? heldPace : freePace) ? heldFor + Time.Delta : 0;
        float mostSeconds = MostDegrees / joyPawn.MovementProfile.tankRotationSpeed;
        if (forward <= 0) turnedFor = 0;
        else if (pace > freePace) turnedFor = MathF.Max(0, MathF.Min(turnedFor, mostSeconds) - 3 * Time.Delta);
        if (heldFor < patience || turnedFor > mostSeconds) return side = 0;

        if (deepWater.Lies(joyPawn.Object.Forward * lookAsideDistance))
        {
            if (side == 0) Refuse();
        }
        else side = IsAtEdge() ? AlongDrop() : WayRound();
        if (side != 0) turnedFor += Time.Delta;
        return side;
    }

    float MostDegrees => joyPawn.Model.Get<Splasher>() is { InWater: true } ? mostDegreesInWater : mostDegrees;

    void Refuse()
    {
        var (left, right) = (DegreesOut(-1), DegreesOut(1));
        if (Math.Min(left, right) > mostDegreesInWater) turnedFor = float.MaxValue; // in a corner it stands rather than turn for nothing
        else if (BetterSide() is var better and not 0) side = better;
        else if (left != right) side = right < left ? 1 : -1;
        else
        {
            var aside = joyPawn.Object.Right * lookAsideDistance;
            bool isDeeperRight = Terrain.Active is { } land && land.HeightAt(joyPawn.Object.Position + aside) < land.HeightAt(joyPawn.Object.Position - aside);
            side = isDeeperRight ? -1 : 1;
        }
        deepWater.TellWhy();
        if (Time.SinceStart < snortedAt + secondsBetweenSnorts) return;

        snortedAt = Time.SinceStart;
        joyPawn.Model.Get<Dino>()?.Snort();
    }

    /// <summary>How far it has to turn to this side until it can go on at all.</summary>
    int DegreesOut(int side)
    {
        const int degreesPerTry = 10;
        int degrees = degreesPerTry;
        while (degrees < 180 && !IsWalkable(joyPawn.Object.Position, Aside(degrees * side) * lookAsideDistance)) degrees += degreesPerTry;
        return degrees;
    }

    /// <summary>
    /// True if the ground on which it can go ends here though nothing stands in its way, as at a shore, or leads down too steeply. Nobody sees
    /// that in time from the saddle.
    /// </summary>
    bool IsAtEdge()
    {
        if (IsWalkable(0)) return false;

        var ahead = joyPawn.Object.Position + joyPawn.Object.Forward * feelDistance;
        return Terrain.Active is { } land && land.Object.Position.Y + land.HeightAt(ahead) < joyPawn.Object.Position.Y - leastDrop
            || heldFor > patienceAtShore && IsFree(0);
    }

    /// <summary>Turns to the side on which the ground goes on, and keeps that side.</summary>
    float AlongDrop()
    {
        if (side != 0) return side;
        if (BetterSide() is var better and not 0) return better;

        foreach (float aside in (ReadOnlySpan<float>)[60, 90, 120, 150])
            if (IsWalkable(aside)) return 1;
            else if (IsWalkable(-aside)) return -1;
        return 0;
    }

    /// <summary>Turns to the side that is free, and keeps that side.</summary>
    float WayRound()
    {
        if (IsFree(0)) return 0;
        if (side != 0) return side;

        foreach (float aside in (ReadOnlySpan<float>)[25, 45])
            if (IsFree(aside)) return 1;
            else if (IsFree(-aside)) return -1;
        return 0;
    }

    bool IsWalkable(float degreesAside) => IsWalkable(joyPawn.Object.Position, Aside(degreesAside) * feelDistance);

    bool IsWalkable(Vector3 from, Vector3 way) => joyPawn.navAgent is not { IsOnMesh: true } agent || Navigation.IsStraight(from, from + way, agent.areas);

    Vector3 Aside(float degrees) => Vector3.Transform(joyPawn.Object.Forward, Engine.Turn.Yaw(degrees));

    /// <summary>The side on which the shore goes on for longer, or 0 if both are alike.</summary>
    int BetterSide() => Math.Sign(DegreesAlongShore(-1) - DegreesAlongShore(1));

    /// <summary>How far it has to turn to this side, all in all, to go on for a while along the shore. Where a pier or a headland ends it, that is far.</summary>
    int DegreesAlongShore(int side)
    {
        const int step = 5, degreesPerTry = 10;
        var at = joyPawn.Object.Position;
        int degrees = 2 * degreesPerTry;
        for (int gone = 0; gone < shoreDistance && degrees <= mostDegreesAlongShore;)
            if (Aside(degrees * side) * step is var way && IsWalkable(at, way) && Navigation.Sample(at + way, out var next, step)) (at, gone) = (next, gone + step);
            else degrees += degreesPerTry;
        return degrees;
    }

    bool IsFree(float degreesAside) =>
        joyPawn.Model.Get<CapsuleCollider>() is not { } body || LongBody.IsFree(body, Aside(degreesAside) * (Footprint.Of(joyPawn.Model).Snout + feelDistance));
}
