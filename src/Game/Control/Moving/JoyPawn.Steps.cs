namespace PexloGames;

// Carries out the velocity that the mode of movement has calculated, as far as the ground, walls and others allow.
partial class JoyPawn
{
    const float standingSpeed = 0.1f, fastestFall = 25;

    /// <summary>How deep a body lies in water, how fast it rises there, and how soon it is stopped.</summary>
    const float draught = 0.4f, buoyancy = 25, drag = 10;

    /// <summary>Whoever gets less far than this share of his way is blocked.</summary>
    const float blockedShare = 0.8f;

    readonly Jostling jostling = new();

    Vector3 velocity;

    /// <summary>Units per second. Very small values are set to 0.</summary>
    public Vector3 vel
    {
        get => velocity;
        set => velocity = Momentum = value;
    }

    /// <summary>The velocity without that rounding, from which the next one is calculated. Otherwise a slow start would stay at 0.</summary>
    internal Vector3 Momentum { get; private set; }

    /// <summary>Gravity applies only to players who can fly. Others are kept on the ground by their agents.</summary>
    protected override void PhysicsTick()
    {
        if (IsMine && (isFlying || IsFalling) && IsOffTheLand) SetDown();
        if (IsFalling) vel += (DepthAsFloating is { } depth and > 0 ? Vector3.UnitY * (buoyancy * depth) - vel * drag : Physics.Gravity) * Time.FrameSeconds;
        else if (IsMine && !isFlying && canFly) animator.SetBool(AnimationManager.FLYING, false);
    }

    bool IsFalling => IsMine && !isFlying && canFly && navAgent is not { IsOnMesh: true, movesObject: true } && charController is not { IsGrounded: true };

    /// <summary>How far he is below where deep water carries him. Who falls into it dives in and comes up again.</summary>
    float? DepthAsFloating => DeepWater.SurfaceAt(Object.Position) - draught - Object.Position.Y;

    /// <summary>True if nothing lies below him, on which he could ever land.</summary>
    bool IsOffTheLand => Terrain.Active is not null && !TerrainUtility.GetDistanceAboveTerrain(Object, out _, float.PositiveInfinity);

    void UpdateMovement(Vector3 wanted, float most)
    {
        Momentum = wanted.Length() > most ? wanted.Normalised() * most : wanted;
        if (isFlying && moveMode == MoveMode.Flying && Headwind.Here.Alive() is { } wind) Momentum = wind.Slow(Object.Position, Momentum);
        var wayOut = Vector3.Zero;
        if (!isFlying)
        {
            (Momentum, var outOfOthers) = jostling.KeepOut(Model, Momentum, mayPass: !Strafing || moveMode == MoveMode.Tap);
            if (Model.Get<CapsuleCollider>() is { isLying: true } body) (Momentum, wayOut) = LongBody.KeepOut(Object, body, Momentum);
            if (wayOut == Vector3.Zero) wayOut = outOfOthers; // obstacles have priority over characters
        }
        velocity = Momentum.Length() < standingSpeed ? Vector3.Zero : Momentum;

        var from = Object.Position;
        var way = velocity * Time.Delta;
        if (way != Vector3.Zero || !isFlying && navAgent is not { IsOnMesh: true }) Go(way); // without an agent only a movement puts him on the ground

        // Lowers the speed of a player who is blocked, so that he does not run on the spot.
        var went = (Object.Position - from) with { Y = way.Y };
        if (went.Length() < way.Length() * blockedShare) vel = went / Time.Delta;
        if (wayOut != Vector3.Zero) Go(wayOut);
    }

    /// <summary>Pushes him as far as walls and others allow. Does nothing in the air and while he is mounting.</summary>
    internal void Shove(Vector3 way)
    {
        if (isFlying || isMounting || Time.Delta == 0) return;

        var (speed, _) = jostling.KeepOut(Model, way / Time.Delta, mayPass: false);
        if (Model.Get<CapsuleCollider>() is { isLying: true } body) (speed, _) = LongBody.KeepOut(Object, body, speed);
        var step = speed * Time.Delta;
        // While he strikes, no agent keeps him out of deep water.
        if (navAgent is not { IsOnMesh: false } resting || Navigation.IsStraight(Object.Position, Object.Position + step, resting.areas)) Go(step);
    }

    void Go(Vector3 way)
    {
        if (moveMode != MoveMode.Tap && navAgent is { IsOnMesh: true } agent) agent.Move(way);
        else charController?.Move(way);
    }
}
