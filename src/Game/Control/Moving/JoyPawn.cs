namespace PexloGames;

/// <summary>
/// Moves the player, on foot or with his mount. The current mode of movement calculates a velocity, which this class carries out. The
/// pawn moves its own object, and turns the model on it: the rider, or the dinosaur he sits on.
/// </summary>
public sealed partial class JoyPawn : NetBehaviour, IMovingSoundMakerInput
{
    const float inclineRotationPerFrame = 1;

    public float maxSneakSpeed = 2;
    public float maxWalkSpeed = 2.5f;
    public Template? flyingParticle;

    /// <summary>The animator of the model.</summary>
    public Animator animator = null!;

    /// <summary>Raised on every call, even if the style stays the same.</summary>
    public Signal<MovementStyle> OnMovementStyleChanged { get; } = new();

    /// <summary>Raised after taking off and landing.</summary>
    public Signal<bool> OnFlyingChanged => flying.OnFlyingChanged;

    /// <summary>Raised with the height above the ground in every frame of a flight.</summary>
    public Signal<float> OnFlyingAltitudeChanged => flying.OnFlyingAltitudeChanged;

    public Signal OnFlyingStatusChanged => flying.OnFlyingStatusChanged;

    bool canMove = true;
    Vector3 previousPosition;
    Quaternion previousRotation = Quaternion.Identity;

    public AbstractJoypawnInput? groundedInput { get => field.Alive(); set; }

    /// <summary>True while somebody steers it over the ground.</summary>
    public bool IsSteered => groundedInput is { } stick && stick.InputDirection != default;

    /// <summary>The input for climbing (y above 0) and descending.</summary>
    public AbstractJoypawnInput? flyingInput { get => field.Alive(); set; }

    public bool IsLocalPlayer { get; private set; }
    public bool MovementDisabledByTutorial { get; set; }
    public bool canUpdateIncline { get; set; } = true;

    /// <summary>False while something else turns the player.</summary>
    public bool CanRotate { get; set; }

    /// <summary>True while he is mounting.</summary>
    public bool isMounting => rider?.mountingController.dismounted == true;

    Rider? rider => field.Alive() ?? (field = Object.Get<Rider>());

    /// <summary>The agent of the mount, which is disabled while the player steers.</summary>
    public NavAgent? dinoNavMeshAgent { get => field.Alive(); set; }

    public NavAgent? navAgent => field.Alive() ?? (field = Object.Get<NavAgent>());
    public CharacterController? charController => field.Alive() ?? (field = Object.Get<CharacterController>());

    /// <summary>The smoothed sideways value for the animation.</summary>
    internal float animX;

    public SceneObject? lockOnTarget { get => field.Alive(); private set; }

    /// <summary>True while he faces a locked enemy and moves around it.</summary>
    public bool Strafing { get; private set; }

    /// <summary>A factor from spells.</summary>
    public float SpeedBuff { get; set; } = 1;

    /// <summary>True also stops him, or his body would go on galloping on the spot.</summary>
    public bool Stunned
    {
        get;
        set
        {
            if (value && !field && IsLocalPlayer) Halt();
            field = value;
        }
    }

    public float CurrentMaxSpeed { get; set; }

    public bool IsMoving => (vel with { Y = 0 }).Length() > 0.05f || MathF.Abs(animator.GetFloat(AnimationManager.VELX)) >= 0.01f;
    public float Speed => MathF.Abs(vel.X) + MathF.Abs(vel.Z);

    public bool isFlying => flying.isFlying;
    public bool canFly => flying.canFly;
    public float currentHeightAboveGround => flying.currentHeightAboveGround;

    /// <summary>Where a way on the ground begins for him: below him while he flies.</summary>
    public Vector3 PlaceOnGround => Object.Position - Vector3.UnitY * (isFlying ? currentHeightAboveGround : 0);

    bool MayUpdate => CanMove && !MovementDisabledByTutorial
        && (IsMine || groundedInput is not null) && MovementProfile is not null;

    /// <summary>The object of the model.</summary>
    internal SceneObject Model => animator.Object;

    /// <summary>False also stops him. Always false while he mounts or dismounts.</summary>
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
                _ => CurrentMaxSpeed, // set by the movement profile
            };
            OnMovementStyleChanged.Raise(value);
        }
    }

    /// <summary>Lets him walk to a destination by himself.</summary>
    public void SetPath(Vector3 destination)
    {
        if (moveMode != MoveMode.Tap) ChangeMoveMode(MoveMode.Tap);
        tap.GoTo(destination);
    }

    /// <summary>He is steered again. Whoever has called <see cref="SetPath"/> calls it at the end, whatever ended the way.</summary>
    public void LeavePath()
    {
        StopPathfinding();
        MoveAsViewWants(); // mount or view may have changed meanwhile
    }

    /// <summary>Moves him there at once. From then on he stays on walkable ground.</summary>
    public void MoveTo(Vector3 point)
    {
        rider?.Uproot();
        vel = Vector3.Zero; // or whoever runs would slide on
        navAgent?.Enabled = false; // or it would pull him back from where there is no such ground
        Object.Position = point;
        if (navAgent is not { } agent) return;

        agent.Enabled = true;
        if (agent.Warp(Object.Position) && !agent.movesObject) Object.Position = agent.NextPosition;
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

    /// <summary>Turns him towards a point by one step, so it has to be called in every frame.</summary>
    public void RotateTowardsTarget(Vector3 point)
    {
        var turned = moveMode == MoveMode.Directional ? Model : Object;
        var way = ((point - Model.Position) with { Y = 0 }).Normalised();
        float most = MovementProfile.rotateTowardsTargetSpeed * Time.Delta;
        float turn = MathF.Min(most, Numbers.Angle((Model.Forward with { Y = 0 }).Normalised(), way));
        if (Vector3.Dot((Model.Right with { Y = 0 }).Normalised(), way) < 0) turn = -turn;

        turned.Rotation = Turn.Yaw(turn) * turned.Rotation;
        if (turned == Object && Game.CurrentMountedDino is null) GameCamera.Instance.StayBehind(turn); // or the view would swing round with him
        animator.SetFloatZeroClamped(AnimationManager.VELX, turn < 0 ? -0.5f : 0.5f);
    }

    public void SetLockOnTarget(SceneObject? target)
    {
        lockOnTarget = target;
        Strafing = lockOnTarget is not null;
    }

    [ByName] public void ExitFlying() => flying.ExitFlying();

    /// <summary>Puts a flying player on the ground below him at once.</summary>
    [ByName] public void SetDown() => flying.SetDown();

    /// <summary>Resets everything that the mount has changed when the player leaves it.</summary>
    public void ResetStuff()
    {
        flying.Reset();
        Halt();
        animator.SetBool(AnimationManager.MOVING, false);
        Stunned = false;
        SpeedBuff = 1;
        Enabled = true;
    }

    /// <summary>Creates dust on the ground below the wings.</summary>
    [ByName]
    public void SpawnFlyingParticle()
    {
        if (flyingParticle is null || Terrain.Active is not { } land) return;
        var place = Object.Position;
        Objects.Leave(Model, flyingParticle, place with { Y = land.Object.Position.Y + land.HeightAt(place) + 0.5f });
    }

    protected override void OnStarted()
    {
        if (!IsMine) return;

        CanRotate = IsLocalPlayer = true;
        if (navAgent is { } agent) agent.turnsObject = false;
        ChangeMoveMode(MoveMode.Directional);
        previousPosition = Model.Position;
        Hear(PlayerScreen.Instance?.OnViewChanged, FollowView);
    }

    protected override void Tick()
    {
        if (!MayUpdate)
        {
            if (IsFalling) UpdateMovement(vel, fastestFall); // nothing slows down a fall
            return;
        }
        UpdateMovement(MovementFor(moveMode).GetVelocity(), CurrentMaxSpeed * SpeedBuff);
        UpdateAnimator();
        if (isFlying) previousRotation = Model.Rotation;
        else if (canUpdateIncline && Game.CurrentMountedDino is not null)
            TerrainUtility.UpdateInclineRotation(Model, previousPosition, ref previousRotation, inclineRotationPerFrame, isFlying);
    }

    protected override void OnDisabled()
    {
        if (animator.Alive() is not null) Model.Rotation = Object.Rotation;
    }

    void UpdateAnimator()
    {
        animator.SetBool(AnimationManager.MOVING, IsMoving);
        if (CanMove) animator.SetFloat(AnimationManager.VELY, InModel(vel with { Y = 0 }).Z);
        if (canFly) animator.SetBool(AnimationManager.FLYING, isFlying);
    }

    /// <summary>Converts a direction to the model's space.</summary>
    internal Vector3 InModel(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Model.Rotation));

    /// <summary>Turns the root to the model's direction. The model keeps its tilt, which then fades.</summary>
    internal void FaceAsModel()
    {
        var facing = Model.Rotation;
        Object.Rotation = Turn.Yaw(Turn.Angles(facing).Y);
        Model.Rotation = facing;
    }

    /// <summary>Disables the agent of the mount.</summary>
    internal void TakeOverFromDino()
    {
        if (dinoNavMeshAgent is not { } agent) return;
        agent.avoidsOthers = false;
        agent.Enabled = false;
    }

    /// <summary>On a clicked way the agent only plans, and the pawn moves him.</summary>
    internal void EnableAgent(bool enable)
    {
        if (navAgent is not { } agent) return;
        agent.Enabled = enable;
        agent.movesObject = enable && moveMode != MoveMode.Tap;
    }

    /// <summary>Lets the agent keep him on the navigation mesh.</summary>
    internal void WalkByAgent()
    {
        if (navAgent is not { } agent) return;
        agent.baseOffset = 0;
        agent.Enabled = agent.movesObject = true;
        if (agent.IsOnMesh) agent.ResetPath();
    }
}
