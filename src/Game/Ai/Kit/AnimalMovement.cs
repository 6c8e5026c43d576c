/*
 * Turns the lead of a navigation agent over the body into animation speed, and runs jumps by hand.
 * MoveToPosition sets the goal and the MOVING state; from then on Tick calls HandleMoving, which
 * measures the lead, and Follow closes it once the animator has moved, until ReturnToIdle ends the
 * walk. Jump holds the agent still while HandleJumping carries the body through three phases, and
 * EndJump hands control back to MOVING. Only the game that steers the animal runs any of this;
 * OnStarted switches the component off elsewhere.
 */
namespace PexloGames;

/// <summary>
/// Moves an animal along the path of its navigation agent. The agent runs ahead, its distance sets the animal's speed, and the body
/// follows with its animation. The animal can also jump across gaps, and stops for actions that need standing.
/// </summary>
public class AnimalMovement : NetBehaviour
{
    /// <summary>
    /// STATIONARY_ANIM blocks new goals until StationaryAnimFinished is called; JUMPING accepts a
    /// goal but finishes the jump first.
    /// </summary>
    public enum MovementState { IDLE, MOVING, JUMPING, STATIONARY_ANIM }
    public enum JumpState { TAKE_OFF, IN_AIR, LANDING }

    public const float RUN_TOP_SPEED = 10, WALK_TOP_SPEED = 2.5f, MIN_MOVING_DISTANCE = 0.1f, JUMP_HEIGHT = 1;

    const float shortestFrame = 0.00001f, dampTime = 0.1f, instantly = 10000, slowingDownWithin = 3, arrivingWithin = 1;

    static readonly int jumping = Animator.Hash("jumping"), flying = Animator.Hash("flying");

    // The agent accelerates faster if the animal is quicker than the first value, or nearer to its goal than the second.
    public float accelerateVelocityThreshold = 4, accelerateDistThreshold = 3, highAcceleration = 40;

    /// <summary>Degrees per frame by which the body adapts to a slope.</summary>
    public float inclineRotationPerFrame = 1;

    protected Vector3 previousPosition;
    protected Quaternion previousRotation = Quaternion.Identity;
    protected LinkData currentLinkData;
    protected Vector3 jumpEndPos;
    protected Quaternion jumpDesiredRot = Quaternion.Identity;

    /// <summary>Sideways and forward speed for the animator.</summary>
    protected Vector2 velocity;

    /// <summary>
    /// The top speed is zero until SetTopSpeed is called, and until then the forward speed for the
    /// animator cannot rise above zero.
    /// </summary>
    float originalAcceleration, currentMaxVelocity;
    JumpState currentJumpState;
    Vector3 jumpInitialPos;
    Quaternion jumpInitialRot;
    /// <summary>
    /// currentJumpTime restarts with each phase, while preLandingTime runs on through take-off and
    /// flight, so that the way across is one even movement.
    /// </summary>
    float takeOffDuration, inAirDuration, landingDuration, currentJumpTime, preLandingTime;

    public Signal ReturnedToIdle { get; } = new();

    public MovementState currentState { get; protected set; }

    /// <summary>True if this game controls the animal and nobody else sees it.</summary>
    public bool IsLocal { get; private set; }

    /// <summary>True if it chases something, which it does at full speed.</summary>
    public bool IsHunting { get; set; }

    public NavAgent navAgent { get; private set; } = null!;
    public Animator anim { get; private set; } = null!;

    protected bool IsSteered => IsLocal || netView is { IsMine: true };

    public void MoveToPosition(Vector3 location)
    {
        if (currentState == MovementState.STATIONARY_ANIM) return;

        navAgent.Destination = location;
        // In a jump only the goal changes. EndJump enters MOVING afterwards, and the agent then
        // heads for the new goal.
        if (currentState == MovementState.JUMPING) return;

        navAgent.turnsObject = true;
        anim.SetBool(AnimationManager.MOVING, true);
        currentState = MovementState.MOVING;
    }

    /// <summary>
    /// Turns by walking one unit in that direction, so it is ignored during a stationary animation
    /// like any other move.
    /// </summary>
    public void FaceDirection(Vector3 dir) => MoveToPosition(Object.Position + dir.Normalised());

    public void WarpTo(Vector3 pos)
    {
        navAgent.Enabled = true;
        navAgent.Warp(pos);
    }

    /// <summary>
    /// Leaves the state as it is: HandleMoving goes idle and raises ReturnedToIdle once it finds
    /// that the agent has arrived.
    /// </summary>
    public void StopMoving()
    {
        navAgent.ResetPathIfEnabled();
        velocity = Vector2.Zero;
        UpdateAnimatorVelocity();
    }

    public void SetTopSpeed(MovementSpeed speed)
    {
        if (speed == MovementSpeed.Run) currentMaxVelocity = RUN_TOP_SPEED;
        else if (speed == MovementSpeed.Walk) currentMaxVelocity = WALK_TOP_SPEED;
    }

    /// <summary>
    /// Above RUN_TOP_SPEED this raises only the limit for the animator, because AdjustMaxSpeed caps
    /// the agent's target speed at 10.
    /// </summary>
    public void SetTopSpeed(float speed) => currentMaxVelocity = speed;
    public float GetSpeed() => velocity.Y;

    public bool CanDoStationaryAnimation() => currentState == MovementState.IDLE && !anim.GetBool(flying);
    /// <summary>
    /// Ask CanDoStationaryAnimation first: replacing JUMPING here would skip EndJump and leave the
    /// agent stopped.
    /// </summary>
    public void PerformingStationaryAnim() => currentState = MovementState.STATIONARY_ANIM;

    public void StationaryAnimFinished()
    {
        // The check keeps a late call from breaking off a walk or a jump that has begun meanwhile.
        if (currentState == MovementState.STATIONARY_ANIM) currentState = MovementState.IDLE;
    }

    public void JumpOverObstacle(Vector3 jumpStart, Vector3 jumpEnd) => MoveToPosition(jumpEnd);

    /// <summary>Jumps across the link that the agent has reached.</summary>
    [ByName]
    public virtual void Jump()
    {
        BeginJump();
        currentJumpTime = preLandingTime = 0;
        currentJumpState = JumpState.TAKE_OFF;
        (jumpInitialPos, jumpInitialRot) = (Object.Position, Object.Rotation);
        jumpDesiredRot = Turn.Look(currentLinkData.End - jumpInitialPos);
        anim.SetBool(jumping, true);
    }

    protected void BeginJump()
    {
        currentLinkData = navAgent.Link;
        // The agent must neither walk on nor turn the body now, since HandleJumping sets position
        // and rotation itself.
        navAgent.IsStopped = true;
        navAgent.turnsObject = false;
        currentState = MovementState.JUMPING;
    }

    protected virtual void JumpFinished()
    {
        EndJump();
        anim.SetBool(jumping, false);
    }

    protected void EndJump()
    {
        // The slope adjustment continues from the landing pose instead of the one before the jump.
        previousRotation = Object.Rotation;
        navAgent.CompleteLink();
        // Follow copies this position to the body, so the agent has to resume from the landing
        // place, slightly ahead.
        navAgent.NextPosition = Object.Position + Object.Forward * 0.1f;
        navAgent.IsStopped = false;
        navAgent.turnsObject = true;
        currentState = MovementState.MOVING;
    }

    protected virtual void HandleJumping()
    {
        // With a clip of one second, take-off lasts 0.35 and flight 0.55, so the body has covered
        // 0.35 / 0.9, about 39% of the way, when it leaves the ground. Halfway through the flight
        // the sine adds the full JUMP_HEIGHT. With no clip, each phase takes a single frame.
        var position = Vector3.Lerp(jumpInitialPos, currentLinkData.End, Part(preLandingTime, takeOffDuration + inAirDuration));
        if (currentJumpState == JumpState.TAKE_OFF)
        {
            float part = Part(currentJumpTime, takeOffDuration);
            Object.Rotation = Quaternion.Lerp(jumpInitialRot, jumpDesiredRot, part);
            if (part >= 1)
            {
                currentJumpState = JumpState.IN_AIR;
                currentJumpTime = 0;
            }
        }
        else if (currentJumpState == JumpState.IN_AIR)
        {
            float part = Part(currentJumpTime, inAirDuration);
            position.Y += JUMP_HEIGHT * MathF.Sin(MathF.PI * part);
            if (part >= 1)
            {
                currentJumpState = JumpState.LANDING;
                currentJumpTime = 0;
                // The turn is complete by now, so Forward points along the jump and landing slides
                // one unit further that way.
                jumpEndPos = currentLinkData.End + Object.Forward;
            }
        }
        else
        {
            float part = Part(currentJumpTime, landingDuration);
            position = Vector3.Lerp(currentLinkData.End, jumpEndPos, part);
            if (part >= 1)
            {
                Object.Position = position;
                JumpFinished();
                return;
            }
        }
        Object.Position = position;
        currentJumpTime += Time.Delta;
        preLandingTime += Time.Delta;

        // Without an animation for this part of the jump, it is over at once.
        static float Part(float time, float duration) => duration <= 0 ? 1 : Math.Clamp(time / duration, 0, 1);
    }

    protected virtual void UpdateInclineRotation() =>
        TerrainUtility.UpdateInclineRotation(Object, previousPosition, ref previousRotation, inclineRotationPerFrame, isFlying: false);

    protected void UpdateAnimatorVelocity()
    {
        anim.UpdateFloatOverTime(AnimationManager.VELX, velocity.X, dampTime);
        anim.UpdateFloatOverTime(AnimationManager.VELZ, velocity.Y, dampTime);
    }

    protected override void OnCreated()
    {
        anim = Object.Get<Animator>()!;
        navAgent = Object.Get<NavAgent>()!;
        // Clips must not carry the body, because Follow and HandleJumping place it.
        anim.movesByClips = false;
        Hear(anim.Moved, Follow);
    }

    protected override void OnStarted()
    {
        // If the agent moved the body itself, there would be no lead to measure. Tilting is left
        // to UpdateInclineRotation.
        navAgent.movesObject = navAgent.alignsUp = false;
        originalAcceleration = navAgent.acceleration;
        // Without an enabled network view the animal counts as local. With one, only its owner
        // goes on; the others drop the agent too.
        if (Object.Get<CompressedTransformView>() is not { Enabled: true }) IsLocal = true;
        else if (!IsSteered)
        {
            navAgent.Enabled = Enabled = false;
            return;
        }

        foreach (var clip in anim.Clips)
            if (clip.Name.Contains("JumpMain"))
                (takeOffDuration, inAirDuration, landingDuration) = (0.35f * clip.Seconds, 0.55f * clip.Seconds, 0.1f * clip.Seconds);
        previousRotation = Object.Rotation;
        // Also raises ReturnedToIdle, so listeners already attached hear it once at the start.
        ReturnToIdle();
    }

    protected override void Tick()
    {
        if (!IsSteered) return;

        switch (currentState)
        {
            case MovementState.MOVING: HandleMoving(); break;
            case MovementState.JUMPING: HandleJumping(); break;
            default:
                // The animator values approach their target over time, so they need this call in
                // each frame even when standing.
                UpdateAnimatorVelocity();
                UpdateInclineRotation();
                break;
        }
    }

    /// <summary>Moves the body to the agent after the animation has moved it.</summary>
    void Follow(Animator animator)
    {
        if (Enabled && currentState == MovementState.MOVING && IsSteered) Object.Position = navAgent.NextPosition;
    }

    void HandleMoving()
    {
        var lead = navAgent.NextPosition - Object.Position;
        if (Time.Delta > shortestFrame)
        {
            float aside = Vector3.Dot(lead, Object.Right) / Time.Delta, ahead = Vector3.Dot(lead, Object.Forward) / Time.Delta;
            // A lead of 0.1 ahead and 0.01 aside in 0.02 seconds means speeds of 5 and 0.5;
            // walking, this becomes (1, 2.5). The inner Max keeps the upper limit from falling
            // below the lower one, for which Clamp would throw.
            velocity = new(Math.Clamp(2 * aside, -2, 2), Math.Clamp(ahead, -0.5f, MathF.Max(-0.5f, currentMaxVelocity)));
        }
        if (velocity.Length() > 0.1f)
        {
            UpdateAnimatorVelocity();
            AdjustMaxSpeed();
            // Arrival is tested only when the body has almost stopped, so the walk does not end
            // while the agent still pulls ahead.
            AdjustAcceleration();
        }
        else if (navAgent.HasArrived(MIN_MOVING_DISTANCE)) ReturnToIdle();
        UpdateInclineRotation();
    }

    void ReturnToIdle()
    {
        velocity = Vector2.Zero;
        anim.SetBool(AnimationManager.MOVING, false);
        UpdateAnimatorVelocity();
        navAgent.turnsObject = false;
        navAgent.acceleration = originalAcceleration;
        navAgent.speed = WALK_TOP_SPEED;
        currentState = MovementState.IDLE;
        ReturnedToIdle.Raise();
    }

    void AdjustMaxSpeed()
    {
        if (navAgent.IsPathPending) return;

        bool hurries = IsHunting || navAgent.RemainingDistance > slowingDownWithin;
        // Closes a share of the gap per frame: from 2.5 towards 10 in 0.02 seconds gives 2.65.
        navAgent.speed = float.Lerp(navAgent.speed, hurries ? MathF.Min(currentMaxVelocity, RUN_TOP_SPEED) : WALK_TOP_SPEED, Time.Delta);
    }

    void AdjustAcceleration()
    {
        bool knowsWay = !navAgent.IsPathPending;
        float angle = Numbers.Angle(Object.Forward, navAgent.SteeringTarget - Object.Position);
        // The order matters: hunting or the last unit of the way overrides the gradual cases, and
        // a sharp turn counts only for a slow animal far from its goal. Distances are ignored
        // while the path is pending.
        if (IsHunting || knowsWay && navAgent.RemainingDistance < arrivingWithin) navAgent.acceleration = instantly;
        else if (velocity.Length() > accelerateVelocityThreshold || knowsWay && navAgent.RemainingDistance < accelerateDistThreshold)
            SpeedUpTo(highAcceleration);
        else if (angle is > 45 and < 90) SpeedUpTo(0.5f * highAcceleration);
        else navAgent.acceleration = originalAcceleration;

        // Starts from the present value, so it also comes down gradually after a hunt: 10000
        // becomes about 9801 after 0.02 seconds.
        void SpeedUpTo(float acceleration) => navAgent.acceleration = float.Lerp(navAgent.acceleration, acceleration, Time.Delta);
    }
}
