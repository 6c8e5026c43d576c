namespace PexloGames;

/// <summary>
/// Movement in the air: one joystick steers and drives forward, the other climbs and descends. The dinosaur leans into turns, and
/// lands when it flies low over walkable ground.
/// </summary>
public sealed partial class JoypawnFlyingMovement(JoyPawn joyPawn) : AbstractJoypawnMovement
{
    const float landingHeight = 5, takeOffHeight = 0.5f, steepestLanding = 40, safeToLandNavmeshSampleDist = 2;

    /// <summary>Below this height a player who does not climb descends, as if the joystick had this value.</summary>
    const float settlingHeight = 0.6f, settlingClimb = -0.4f;

    /// <summary>Whoever flies forward over ground steeper than this, in degrees, wants to follow it and not to land.</summary>
    const float steepestSettling = 15;

    /// <summary>With more forward input than this, a descending dinosaur glides without beating its wings.</summary>
    internal const float glideThreshold = 0.3f;

    /// <summary>The rates per second at which the flight follows the joysticks, its animation the steering, and the body its lean.</summary>
    const float responseRate = 3.5f, sidewaysPerSecond = 5, leanPerSecond = 4;

    /// <summary>The lowest height above deep water.</summary>
    const float heightOverWater = 0.8f;

    static readonly LayerMask bridges = LayerMask.Of("floor");
    static readonly LayerMask solid = LayerMask.Of("Default", "Terrain", "floor", "Obstacle", "Tree");

    public Signal<bool> OnFlyingChanged { get; } = new();
    public Signal<float> OnFlyingAltitudeChanged { get; } = new();
    public Signal OnFlyingStatusChanged { get; } = new();

    /// <summary>The smoothed input: steering, forward, up.</summary>
    Vector3 sticks;
    float height, triesToLand;

    /// <summary>The seconds since a rock has begun to hold him. Negative: since it has let him go.</summary>
    float heldFor;
    float sideOfWall;
    bool feelsWind;

    /// <summary>0 on the ground.</summary>
    public float currentHeightAboveGround => isFlying ? height : 0;

    public bool isFlying
    {
        get;
        private set
        {
            field = value;
            OnFlyingStatusChanged.Raise();
        }
    }

    /// <summary>True if the mount can fly and the mode allows it.</summary>
    public bool canFly => joyPawn.MovementProfile is { canFly: true } && Game.CurrentMountedDino is { canFly: true } && NetworkRoomInfo.RoomType != RoomType.Survival;

    public override void OnStart()
    {
        if (joyPawn.navAgent is { } agent) agent.Enabled = false;
        joyPawn.FaceAsModel();
        joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        sticks = default;
    }

    public override Vector3 GetVelocity()
    {
        if (joyPawn.Object.Get<Rider>()?.MountedDino is null || !joyPawn.CanMove || joyPawn.isMounting) return joyPawn.vel;

        if (!isFlying) TakeOff();
        UpdateCurrentAltitude();
        OnFlyingAltitudeChanged.Raise(currentHeightAboveGround);

        var steering = joyPawn.groundedInput?.InputDirection ?? default;
        float climb = joyPawn.flyingInput?.InputDirection.Y ?? 0;
        if (climb == 0 && height < settlingHeight && (steering.Y <= 0 || Steepness <= steepestSettling)) climb = settlingClimb;
        FollowSticks(steering, climb);

        float turn = sticks.X + (steering.X == 0 ? AlongWall(steering.Y) : 0) + TurnOfWind();
        joyPawn.Object.Rotation *= Turn.Yaw(joyPawn.MovementProfile.flyingRotationSpeed * turn * Time.Delta);
        var velocity = VelocityOfSticks();
        Animate(steering.X);
        if (climb < 0 && currentHeightAboveGround < landingHeight && joyPawn.charController is { IsGrounded: true } && SafeToLand())
        {
            ExitFlying();
            velocity.Y = 0;
        }
        else Lean();
        TellIfRefused();
        return velocity;
    }

    /// <summary>Whoever comes down on a roof or a beam, where nobody can stand, does not see what keeps him in the air.</summary>
    void TellIfRefused()
    {
        const float secondsToWonder = 0.5f;
        bool tries = isFlying && joyPawn.flyingInput is { InputDirection.Y: < 0 } && joyPawn.charController is { IsGrounded: true };
        if (tries && triesToLand < secondsToWonder && triesToLand + Time.Delta >= secondsToWonder) Tell.Player("You can't land here. Fly a little further");
        triesToLand = tries ? triesToLand + Time.Delta : 0;
    }

    void FollowSticks(Vector3 steering, float climb)
    {
        // It crouches before the feet leave the ground.
        bool isAloft = climb < 0 || height > takeOffHeight || joyPawn.animator.GetFloat(AnimationManager.LIFT_OFF) > 0;
        sticks = Vector3.Lerp(sticks, new(steering.X, steering.Y, isAloft ? climb : 0), Math.Clamp(responseRate * Time.Delta, 0, 1));
    }

    /// <summary>Over deep water it is at least as fast upwards as it takes to stay above it.</summary>
    Vector3 VelocityOfSticks()
    {
        var profile = joyPawn.MovementProfile;
        var model = joyPawn.Model;
        var velocity = model.Forward * (profile.horizontalflyingTopSpeed * sticks.Y) + Vector3.UnitY * (profile.verticalFlyingTopSpeed * model.Up.Y * sticks.Z);
        if (Time.Delta > 0 && DepthUnderWater() is { } depth) velocity.Y = MathF.Max(velocity.Y, MathF.Min(depth / Time.Delta, profile.verticalFlyingTopSpeed));
        return velocity;
    }

    void Animate(float steering)
    {
        var animator = joyPawn.animator;
        joyPawn.animX = Numbers.Lerp(joyPawn.animX, steering, Time.Delta * sidewaysPerSecond);
        animator.SetFloatZeroClamped(AnimationManager.VELX, joyPawn.animX);
        animator.SetBool(AnimationManager.SINKING, sticks.Z < -glideThreshold && sticks.Y > glideThreshold);
    }

    public bool SafeToLand()
    {
        const float headroom = 6;
        var place = joyPawn.Object.Position;
        if (Physics.Ray(place + Vector3.UnitY, Vector3.UnitY, out _, headroom, bridges, TriggerRule.Ignore)) return false;
        return Navigation.Sample(place, out _, safeToLandNavmeshSampleDist) && Steepness <= steepestLanding;
    }

    public void ExitFlying()
    {
        joyPawn.animator.SetBool(AnimationManager.FLYING, false);
        joyPawn.animator.SetBool(AnimationManager.SINKING, false);
        isFlying = false;
        joyPawn.MoveAsViewWants();
        OnFlyingChanged.Raise(false);
        joyPawn.CurrentMaxSpeed = joyPawn.MovementProfile.groundMoveSpeed;
        joyPawn.navAgent?.Warp(joyPawn.Model.Position);
    }

    /// <summary>Puts a flying or falling player on the ground at once.</summary>
    public void SetDown()
    {
        if (!isFlying && joyPawn.navAgent is not { IsOnMesh: false }) return;

        if (SafeGround.Near(joyPawn.Object.Position) is { } place) joyPawn.Object.Position = place;
        joyPawn.Model.LocalRotation = Quaternion.Identity;
        if (isFlying) ExitFlying();
    }

    public void UpdateCurrentAltitude()
    {
        if (TerrainUtility.GetDistanceAboveTerrain(joyPawn.Object, out float measured, float.PositiveInfinity)) height = measured;
    }

    /// <summary>Ends the flight without landing, because he has left the dinosaur.</summary>
    public void Reset() => isFlying = false;

    /// <summary>Of the ground below, in degrees.</summary>
    float Steepness
    {
        get
        {
            if (Terrain.Active is not { } land) return 0;

            var (offset, size) = (joyPawn.Object.Position - land.Object.Position, land.data.Size);
            return land.data.SteepnessAt(Numbers.Share(0, size.X, offset.X), Numbers.Share(0, size.Z, offset.Z));
        }
    }

    /// <summary>How far he is below the lowest height above deep water; negative if he is above it. Null where there is none.</summary>
    float? DepthUnderWater() => DeepWater.SurfaceAt(joyPawn.Object.Position) + heightOverWater - joyPawn.Object.Position.Y;

    /// <summary>Turns him back at the end of the area, and says why.</summary>
    float TurnOfWind()
    {
        const float felt = 0.3f;
        var place = joyPawn.Object.Position;
        if (Headwind.Here.Alive() is not { } wind) return 0;

        float strength = wind.At(place).Length();
        if (strength > felt && !feelsWind) Tell.Player("The wind blows you back");
        feelsWind = strength > (feelsWind ? 0 : felt);
        return wind.TurnBack(place, joyPawn.Object.Forward);
    }

    /// <summary>
    /// Turns a flyer that is held by a rock to the freer side, until he flies on: -1 is left, 1 is right. He keeps that side for a while, because in a
    /// hollow the rock leads back to the middle from both.
    /// </summary>
    float AlongWall(float forward)
    {
        const float patience = 0.2f, secondsToPass = 2;

        float pace = (joyPawn.vel with { Y = 0 }).Length();
        bool isHeld = forward > 0 && pace < joyPawn.MovementProfile.horizontalflyingTopSpeed * sticks.Y / 2;
        heldFor = isHeld ? MathF.Max(0, heldFor) + Time.Delta : MathF.Min(0, heldFor) - Time.Delta;
        if (heldFor < -secondsToPass) sideOfWall = 0;
        if (heldFor < patience) return 0;
        if (sideOfWall == 0 && (RoomAside(-1), RoomAside(1)) is var (left, right) && MathF.Min(left, right) < 1) sideOfWall = left > right ? -1 : 1;
        return sideOfWall;
    }

    /// <summary>How free this side is, from 0 to 1. Wind that holds him in the open air leaves both free.</summary>
    float RoomAside(int side)
    {
        const float reach = 8;

        float room = 0;
        ReadOnlySpan<int> looks = [15, 45, 75];
        foreach (int degrees in looks)
        {
            var way = Vector3.Transform(joyPawn.Object.Forward, Turn.Yaw(side * degrees));
            room += Physics.Ray(joyPawn.Object.Position + Vector3.UnitY, way, out var rock, reach, solid, TriggerRule.Ignore) ? rock.Distance / reach : 1;
        }
        return room / looks.Length;
    }

    /// <summary>Leans into the turn, and up or down with the climb.</summary>
    void Lean()
    {
        var model = joyPawn.Model;
        float yaw = Turn.Angles(model.LocalRotation).Y;
        var wanted = Turn.By(new(-joyPawn.vel.Y, yaw, -sticks.X * joyPawn.MovementProfile.maxFlyingRollDeflection));
        model.LocalRotation = Quaternion.Slerp(model.LocalRotation, wanted, Math.Clamp(Time.Delta * leanPerSecond, 0, 1));
    }

    void TakeOff()
    {
        joyPawn.animator.SetBool(AnimationManager.FLYING, true);
        isFlying = true;
        UpdateCurrentAltitude();
        OnFlyingChanged.Raise(true);
    }
}
