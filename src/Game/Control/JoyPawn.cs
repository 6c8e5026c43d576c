/*
 * Keeps the movement state of the player's pawn for other code to read and set: velocity, mode,
 * style, speed limits, and the flags that permit or forbid moving and turning. MoveTo and
 * StopMoving act at once on the position and the velocity, without asking CanMove or Stunned.
 * Locking on to a target and strafing are one state, which changes only through SetLockOnTarget.
 */
namespace PexloGames;

/// <summary>Moves the player, on foot or with the dinosaur that carries him.</summary>
[Unfinished("it does not move")]
public sealed class JoyPawn : Component
{
    public const float landingSpeed = 10, maxFlyingHeight = 20;

    public float maxSneakSpeed = 1.5f;
    public float maxWalkSpeed = 2.5f;
    public Template? flyingParticle;

    /// <summary>Of the model that is moved: the rider's own, or that of the dinosaur under him.</summary>
    public Animator animator = null!;

    public event Action<MovementStyle>? OnMovementStyleChanged;
    public event Action<bool>? OnFlyingChanged;
    public event Action<float>? OnFlyingAltitudeChanged;
    public event Action? OnFlyingStatusChanged;

    public AbstractJoypawnInput? groundedInput { get; set; }
    public AbstractJoypawnInput? flyingInput { get; set; }
    public bool IsLocalPlayer { get; private set; }
    public bool CanMove { get; set; } = true;
    public bool canUpdateIncline { get; set; } = true;
    public bool CanRotate { get; set; } = true;
    public bool MovementDisabledByTutorial { get; set; }
    public bool isMounting { get; set; }
    /// <summary>
    /// Goes through Alive on each read, so callers must expect null even after they have set an
    /// agent.
    /// </summary>
    public NavAgent? dinoNavMeshAgent { get => field.Alive(); set; }
    /// <summary>
    /// Looked up anew on each read, and null if the object has no agent.
    /// </summary>
    public NavAgent? navAgent => Object.Get<NavAgent>();
    public Vector3 vel { get; set; }
    public SceneObject? lockOnTarget { get => field.Alive(); private set; }
    public float SpeedBuff { get; set; } = 1;
    public bool Stunned { get; set; }
    public float CurrentMaxSpeed { get; set; }
    public bool Strafing { get; private set; }
    public bool IsMoving => false;
    /// <summary>
    /// Adds the two level parts instead of taking the length: X = 3 and Z = -4 give 7, not 5. Y
    /// does not count, so a pure climb or fall has speed 0.
    /// </summary>
    public float Speed => MathF.Abs(vel.X) + MathF.Abs(vel.Z);
    public bool isFlying => false;
    public bool canFly => false;
    public float currentHeightAboveGround => 0;
    public MoveMode PreviousMoveMode { get; private set; }

    public MovementProfile MovementProfile { get; set; } = null!;
    public MoveMode moveMode { get; set; }
    public MovementStyle JoyMovementStyle { get; set; } = MovementStyle.RUNNING;

    public void ChangeMoveMode(MoveMode value) => moveMode = value;
    public void SwapToPreviousMoveMode() { }
    public void SwapToTapMoveMode() => ChangeMoveMode(MoveMode.Tap);
    public void SetPath(Vector3 destination) { }
    public void MoveTo(Vector3 point) => Object.Position = point;
    public void StopPathfinding() { }
    /// <summary>
    /// Clears the vertical part too, so Speed is 0 afterwards.
    /// </summary>
    public void StopMoving() => vel = Vector3.Zero;
    public void ResetingPlayerAnimatior() { }
    public void RotateTowardsTarget(Vector3 point) { }
    /// <summary>
    /// Uses the position at the moment of the call; it does not follow the target.
    /// </summary>
    public void RotateTowardsTarget(SceneObject target) => RotateTowardsTarget(target.Position);

    public void SetLockOnTarget(SceneObject? target)
    {
        lockOnTarget = target;
        // Reads the property back instead of the parameter, so a target that Alive rejects does
        // not start strafing. The value is computed only here, so pass null to end it.
        Strafing = lockOnTarget is not null;
    }

    public void ExitFlying() { }
    public void ResetStuff() { }
    [ByName] public void SpawnFlyingParticle() { }

    void Unused() => (OnMovementStyleChanged, OnFlyingChanged, OnFlyingAltitudeChanged, OnFlyingStatusChanged) = (null, null, null, null);
}
