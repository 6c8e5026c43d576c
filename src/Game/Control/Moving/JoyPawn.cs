namespace PexloGames;

/// <summary>
/// Moves the player, on foot or with the dinosaur that carries him. A way of moving turns the input into a velocity, and the pawn
/// carries it out. It has two objects: its own, and the model on it, which is the rider or the dinosaur under him.
/// </summary>
public sealed partial class JoyPawn : NetBehaviour, IMovingSoundMakerInput
{
    public const float landingSpeed = JoypawnFlyingMovement.landingSpeed, maxFlyingHeight = JoypawnFlyingMovement.maxFlyingHeight;

    const float standsStill = 0.1f, fastestFall = 25;
    const float inclineRotationPerFrame = 1;

    public float maxSneakSpeed = 1.5f;
    public float maxWalkSpeed = 2.5f;
    public Template? flyingParticle;

    /// <summary>The animator of the model that it moves.</summary>
    public Animator animator = null!;

    /// <summary>Whenever somebody says how to go on foot, also if it stays the same.</summary>
    public event Action<MovementStyle>? OnMovementStyleChanged;

    /// <summary>Took off, or landed.</summary>
    public event Action<bool>? OnFlyingChanged
    {
        add => flying.OnFlyingChanged += value;
        remove => flying.OnFlyingChanged -= value;
    }

    /// <summary>The height above the ground, in every frame of a flight.</summary>
    public event Action<float>? OnFlyingAltitudeChanged
    {
        add => flying.OnFlyingAltitudeChanged += value;
        remove => flying.OnFlyingAltitudeChanged -= value;
    }

    public event Action? OnFlyingStatusChanged
    {
        add => flying.OnFlyingStatusChanged += value;
        remove => flying.OnFlyingStatusChanged -= value;
    }

    readonly Jostling jostling = new();

    bool canMove = true;
    Vector3 velocity, previousPosition;
    Quaternion previousRotation = Quaternion.Identity;

    public AbstractJoypawnInput? groundedInput { get => field.Alive(); set; }

    /// <summary>What the player wants in the air: y above 0 climbs, below 0 descends.</summary>
    public AbstractJoypawnInput? flyingInput { get => field.Alive(); set; }

    public bool IsLocalPlayer { get; private set; }
    public bool MovementDisabledByTutorial { get; set; }
    public bool canUpdateIncline { get; set; } = true;

    /// <summary>Off while somebody else turns the player.</summary>
    public bool CanRotate { get; set; }

    /// <summary>He is getting on a dinosaur.</summary>
    public bool isMounting => rider?.mountingController.dismounted == true;

    Rider? rider => field.Alive() ?? (field = Object.Get<Rider>());

    /// <summary>Of the dinosaur under him, which does not find its own way meanwhile.</summary>
    public NavAgent? dinoNavMeshAgent { get => field.Alive(); set; }

    public NavAgent? navAgent => field.Alive() ?? (field = Object.Get<NavAgent>());
    public CharacterController? charController => field.Alive() ?? (field = Object.Get<CharacterController>());

    /// <summary>Units per second. What is too slow to be seen is nothing.</summary>
    public Vector3 vel
    {
        get => velocity;
        set => velocity = Momentum = value;
    }

    /// <summary>What the next velocity builds on: a soft start is slower than what can be seen.</summary>
    internal Vector3 Momentum { get; private set; }

    /// <summary>How sharply he turns, eased for the animation.</summary>
    internal float animX;

    public SceneObject? lockOnTarget { get => field.Alive(); private set; }

    /// <summary>He faces his enemy and steps around him.</summary>
    public bool Strafing { get; private set; }

    /// <summary>Spells make him faster or slower.</summary>
    public float SpeedBuff { get; set; } = 1;
    public bool Stunned { get; set; }
    public float CurrentMaxSpeed { get; set; }

    public bool IsMoving => (vel with { Y = 0 }).Length() > 0.05f || MathF.Abs(animator.GetFloat(AnimationManager.VELX)) >= 0.01f;
    public float Speed => MathF.Abs(vel.X) + MathF.Abs(vel.Z);

    public bool isFlying => flying.isFlying;
    public bool canFly => flying.canFly;
    public float currentHeightAboveGround => flying.currentHeightAboveGround;

    bool MayUpdate => CanMove && !MovementDisabledByTutorial && !OfflineTestMode.IsOfflineTestMode
        && (IsMine || groundedInput is not null) && MovementProfile is not null;

    /// <summary>The model's own object.</summary>
    internal SceneObject Model => animator.Object;

    /// <summary>Setting it to false also stops him. On his way into a saddle or out of it he cannot, whatever it was set to.</summary>
    public bool CanMove
    {
        get => canMove && !Stunned && rider?.isInTransition != true;
        set
        {
            if (!value && IsLocalPlayer) Halt();
            canMove = value;
        }
    }

    public MovementProfile MovementProfile
    {
        get;
        set
        {
            field = value;
            CurrentMaxSpeed = value.groundMoveSpeed;
            if (navAgent is { } agent) agent.speed = value.groundMoveSpeed;
        }
    } = null!;

    public MovementStyle JoyMovementStyle
    {
        get;
        set
        {
            field = value;
            animator.SetBool(AnimationManager.SNEAKING, value == MovementStyle.SNEAKING);
            CurrentMaxSpeed = value switch
            {
                MovementStyle.SNEAKING => maxSneakSpeed,
                MovementStyle.WALKING => maxWalkSpeed,
                _ when MovementProfile is { } profile => moveMode == MoveMode.Flying ? profile.horizontalflyingTopSpeed : profile.groundMoveSpeed,
                _ => CurrentMaxSpeed, // his profile will say
            };
            OnMovementStyleChanged?.Invoke(value);
        }
    }

    /// <summary>Sends him there by himself.</summary>
    public void SetPath(Vector3 destination)
    {
        if (moveMode != MoveMode.Tap) ChangeMoveMode(MoveMode.Tap);
        tap.GoTo(destination);
    }

    /// <summary>Puts him there at once.</summary>
    public void MoveTo(Vector3 point)
    {
        if (navAgent is not { } agent) return;
        agent.Enabled = true;
        if (agent.IsOnMesh) agent.ResetPath();
        agent.Warp(point);
    }

    [ByName]
    public void StopPathfinding()
    {
        tap.Forget();
        if (navAgent is not { IsOnMesh: true } agent) return;
        agent.IsStopped = true;
        agent.ResetPath();
    }

    [ByName]
    public void StopMoving()
    {
        vel = Vector3.Zero;
        StopPathfinding();
        UpdateMovement(vel, CurrentMaxSpeed);
        UpdateAnimator();
        animator.SetFloat(AnimationManager.VELX, 0);
        animator.SetFloat(AnimationManager.VELY, 0);
    }

    internal void Halt()
    {
        StopMoving();
        ResetingPlayerAnimatior();
    }

    public void ResetingPlayerAnimatior()
    {
        if (Object.Get<PlayerManager>()?.animator.Alive() is not { } player) return;
        player.SetFloat(AnimationManager.VELX, 0);
        player.SetFloat(AnimationManager.VELY, 0);
    }

    public void RotateTowardsTarget(SceneObject target) => RotateTowardsTarget(target.Position);

    /// <summary>Turns him a little further to the point; to be called in every frame.</summary>
    public void RotateTowardsTarget(Vector3 point)
    {
        var turned = moveMode == MoveMode.Directional ? Model : Object;
        var way = ((point - Object.Position) with { Y = 0 }).Normalised();
        float most = MovementProfile.rotateTowardsTargetSpeed * Time.Delta;
        float turn = MathF.Min(most, Numbers.Angle((turned.Forward with { Y = 0 }).Normalised(), way));
        if (Vector3.Dot((turned.Right with { Y = 0 }).Normalised(), way) < 0) turn = -turn;

        turned.Rotation = Turn.Yaw(turn) * turned.Rotation;
        animator.SetFloatZeroClamped(AnimationManager.VELX, turn < 0 ? -0.5f : 0.5f);
    }

    public void SetLockOnTarget(SceneObject? target)
    {
        lockOnTarget = target;
        Strafing = lockOnTarget is not null;
    }

    [ByName] public void ExitFlying() => flying.ExitFlying();

    /// <summary>Whoever is in the air stands below it at once.</summary>
    [ByName] public void SetDown() => flying.SetDown();

    /// <summary>He leaves his dinosaur, and nothing of what it did or suffered stays with him.</summary>
    public void ResetStuff()
    {
        flying.Reset();
        Halt();
        animator.SetBool(AnimationManager.MOVING, false);
        (Stunned, SpeedBuff, Enabled) = (false, 1, true);
    }

    /// <summary>Dust on the ground below the wings.</summary>
    [ByName]
    public void SpawnFlyingParticle()
    {
        if (flyingParticle is null || Terrain.Active is not { } land) return;
        var place = Object.Position;
        Objects.Copy(flyingParticle, place with { Y = land.Object.Position.Y + land.HeightAt(place) + 0.5f }, Quaternion.Identity);
    }

    protected override void OnStarted()
    {
        if (!IsMine && !OfflineTestMode.IsOfflineTestMode) return;

        CanRotate = IsLocalPlayer = true;
        if (navAgent is { } agent) agent.turnsObject = false;
        ChangeMoveMode(MoveMode.Directional);
        previousPosition = Model.Position;
        if (MainSceneUIManager.Instance is { } views) views.OnViewChanged += FollowView;
    }

    protected override void OnDestroyed()
    {
        if (IsLocalPlayer && MainSceneUIManager.Instance is { } views) views.OnViewChanged -= FollowView;
    }

    protected override void Tick()
    {
        if (!MayUpdate)
        {
            if (IsFalling) UpdateMovement(vel, fastestFall); // nothing holds who falls
            return;
        }
        UpdateMovement(MovementFor(moveMode).GetVelocity(), CurrentMaxSpeed * SpeedBuff);
        UpdateAnimator();
        if (isFlying) previousRotation = Model.Rotation;
        else if (canUpdateIncline && Game.CurrentMountedDino is not null)
            TerrainUtility.UpdateInclineRotation(Model, previousPosition, ref previousRotation, inclineRotationPerFrame, isFlying);
    }

    /// <summary>Who can fly can also fall. All others are held by the ground they walk on.</summary>
    protected override void PhysicsTick()
    {
        if (IsFalling) vel += Physics.Gravity * Time.FrameSeconds;
        else if (IsMine && !isFlying && canFly) animator.SetBool(AnimationManager.FLYING, false);
    }

    bool IsFalling => IsMine && !isFlying && canFly && navAgent is not { IsOnMesh: true, movesObject: true } && charController is not { IsGrounded: true };

    protected override void OnDisabled()
    {
        if (animator.Alive() is not null) Model.Rotation = Object.Rotation;
    }

    void UpdateMovement(Vector3 wanted, float most)
    {
        Momentum = wanted.Length() > most ? wanted.Normalised() * most : wanted;
        var wayOut = Vector3.Zero;
        if (!isFlying)
        {
            (Momentum, var outOfOthers) = jostling.KeepOut(Model, Momentum, mayPass: !Strafing || moveMode == MoveMode.Tap);
            if (Model.Get<CapsuleCollider>() is { isLying: true } body) (Momentum, wayOut) = LongBody.KeepOut(Object, body, Momentum);
            if (wayOut == Vector3.Zero) wayOut = outOfOthers; // walls do not give
        }
        velocity = Momentum.Length() < standsStill ? Vector3.Zero : Momentum;

        var from = Object.Position;
        var way = velocity * Time.Delta;
        if (way != Vector3.Zero || !isFlying && navAgent is not { IsOnMesh: true }) Go(way); // without his agent only a move puts him on the ground

        // Nobody runs on the spot against a wall.
        var went = (Object.Position - from) with { Y = way.Y };
        if (went.Length() < way.Length() * 0.8f) vel = went / Time.Delta;
        if (wayOut != Vector3.Zero) Go(wayOut);
    }

    /// <summary>In the air and on his way up he holds his place.</summary>
    internal void Shove(Vector3 way)
    {
        if (!isFlying && !isMounting) Go(way);
    }

    void Go(Vector3 way)
    {
        if (moveMode != MoveMode.Tap && navAgent is { IsOnMesh: true } agent) agent.Move(way);
        else charController?.Move(way);
    }

    void UpdateAnimator()
    {
        animator.SetBool(AnimationManager.MOVING, IsMoving);
        if (CanMove) animator.SetFloat(AnimationManager.VELY, InModel(vel with { Y = 0 }).Z);
        if (canFly) animator.SetBool(AnimationManager.FLYING, isFlying);
    }

    /// <summary>A direction as the model sees it.</summary>
    internal Vector3 InModel(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Model.Rotation));

    /// <summary>The object takes over where the model faces. The model keeps its lean, which then eases by itself.</summary>
    internal void FaceAsModel()
    {
        var facing = Model.Rotation;
        Object.Rotation = Turn.Yaw(Turn.Angles(facing).Y);
        Model.Rotation = facing;
    }

    /// <summary>The dinosaur under him no longer finds its own way.</summary>
    internal void TakeOverFromDino()
    {
        if (dinoNavMeshAgent is not { } agent) return;
        agent.avoidsOthers = false;
        agent.Enabled = false;
    }

    /// <summary>His agent keeps him on walkable ground.</summary>
    internal void WalkByAgent()
    {
        if (navAgent is not { } agent) return;
        agent.baseOffset = 0;
        agent.Enabled = agent.movesObject = true;
        if (agent.IsOnMesh) agent.ResetPath();
    }
}
