/*
 * Adds flight to a walking animal by raising its agent's base offset and opening more navigation
 * areas to it. A take-off only sets the animator flag and waits; once Tick sees the LiftOff curve
 * above 0, LiftOff changes the state and starts the climb. A landing changes the state at once and
 * then sinks. MoveToHeight ends both and allows the next switch. Jumps, and the rotation on
 * slopes, depend on whether the animal flies now.
 */
namespace PexloGames;

/// <summary>An animal that can walk and fly.</summary>
public sealed class FlyingAnimalMovement : AnimalMovement
{
    const float MIN_JUMP_SPEED = 2, nearDistance = 0.3f, arrivalDistance = 0.05f;

    static readonly int flyingFlag = Animator.Hash("flying"), climbingOrDescending = Animator.Hash("climbingOrDescending");

    public bool isFlyingAnimal;

    /// <summary>The height above the ground, multiplied by the animal's scale.</summary>
    public float flightHeight = 4;

    float currentHeight, jumpSpeed;
    /// <summary>
    /// Switching blocks a further switch until the height is reached; takesOff is true only while
    /// the animal waits for the curve.
    /// </summary>
    bool changingHeight, switching, takesOff;
    /// <summary>
    /// The agent's areas from before the flight, given back on landing.
    /// </summary>
    AreaMask areasOnFoot;

    public Signal<bool> OnFlyingStateChanged { get; } = new();

    public bool flying { get; private set; }

    /// <summary>
    /// Each area number becomes one bit of the mask: number 3 gives 8.
    /// </summary>
    static AreaMask OnlyInTheAir => (1 << Navigation.AreaNamed("FlyOver")) | (1 << Navigation.AreaNamed("Jump"));

    /// <summary>Takes off or lands. Does nothing during a take-off, a landing or a jump.</summary>
    [ByName]
    public void SwitchFlyingOnOff()
    {
        if (switching || navAgent.IsOnLink) return;

        if (flying) StartSwitchToGroundMode();
        else StartSwitchToFlightMode();
        switching = true;
    }

    /// <summary>The curve "LiftOff" of the animation tells when the feet leave the ground.</summary>
    public void StartSwitchToFlightMode()
    {
        anim.SetBool(flyingFlag, true);
        takesOff = true;
    }

    public void LiftOff()
    {
        takesOff = false;
        ChangeHeight(flightHeight);
        // Saved only when coming from the ground. In flight the mask already contains the air
        // areas, which would then remain after landing.
        if (!flying) areasOnFoot = navAgent.areas;
        navAgent.areas |= OnlyInTheAir;
        flying = true;
        Object.Get<AnimalMovementSounds>()?.Enabled = false;
        OnFlyingStateChanged.Raise(true);
    }

    public void StartSwitchToGroundMode()
    {
        anim.SetBool(flyingFlag, false);
        ChangeHeight(0);
        // If the landing is ordered before the feet have left the ground, nothing was saved for
        // this flight and the areas stay untouched.
        if (flying) navAgent.areas = areasOnFoot;
        flying = takesOff = false;
        Object.Get<AnimalMovementSounds>()?.Enabled = true;
        OnFlyingStateChanged.Raise(false);
    }

    public override void Jump()
    {
        if (!FliesNow)
        {
            base.Jump();
            return;
        }
        // The lower limit lets an animal that hardly moves still get across.
        jumpSpeed = MathF.Max(navAgent.Velocity.Length(), MIN_JUMP_SPEED);
        BeginJump();
        // The link ends on the ground, so the flight height is added: 4 at scale 0.5 puts the end
        // 2 higher.
        jumpEndPos = currentLinkData.End + Vector3.UnitY * currentHeight * Object.LocalScale.Y;
        jumpDesiredRot = Turn.Look(jumpEndPos - Object.Position);
    }

    protected override void JumpFinished()
    {
        if (FliesNow) EndJump();
        else base.JumpFinished();
    }

    protected override void HandleJumping()
    {
        if (!FliesNow)
        {
            base.HandleJumping();
            return;
        }
        var before = Object.Position;
        Object.Rotation = Turn.Toward(Object.Rotation, jumpDesiredRot, inclineRotationPerFrame);
        Object.Position = Numbers.Toward(before, jumpEndPos, jumpSpeed * Time.Delta);
        // In a paused or extremely short frame the division would give useless speeds, so the
        // animator keeps the last ones.
        if (Time.Delta > 0.00001f)
        {
            var moved = (Object.Position - before) / Time.Delta;
            velocity = new(2 * Vector3.Dot(moved, Object.Right), Vector3.Dot(moved, Object.Forward));
            UpdateAnimatorVelocity();
        }
        if (Vector3.Distance(Object.Position, jumpEndPos) < 0.01f) JumpFinished();
    }

    protected override void UpdateInclineRotation() =>
        TerrainUtility.UpdateInclineRotation(Object, previousPosition, ref previousRotation, inclineRotationPerFrame, FliesNow);

    protected override void Tick()
    {
        // This comes before the height change, so the climb can begin in the same frame.
        if (takesOff && anim.GetFloat(AnimationManager.LIFT_OFF) > 0) LiftOff();
        if (isFlyingAnimal && changingHeight && IsSteered) MoveToHeight();
        base.Tick();
    }

    bool FliesNow => isFlyingAnimal && flying;

    void ChangeHeight(float height)
    {
        changingHeight = true;
        currentHeight = height;
        anim.SetBool(climbingOrDescending, true);
    }

    void MoveToHeight()
    {
        float before = navAgent.baseOffset;
        // Covers a share of what is left: from 0 to 4, a frame of 0.02 seconds gives 0.08. The
        // steps shrink towards the end, which is why the last 0.05 is skipped below.
        navAgent.baseOffset = float.Lerp(before, currentHeight, Math.Clamp(Time.Delta, 0, 1));
        float left = MathF.Abs(currentHeight - navAgent.baseOffset);
        // The climbing animation already ends 0.3 before the height, while the switch stays
        // blocked until arrival.
        if (left < nearDistance) anim.SetBool(climbingOrDescending, false);
        if (left < arrivalDistance)
        {
            navAgent.baseOffset = currentHeight;
            switching = changingHeight = false;
        }
        // Moves the object by the same change, converted with its scale: 0.08 at scale 2 lifts it
        // by 0.16.
        Object.Position += Vector3.UnitY * (navAgent.baseOffset - before) * Object.LocalScale.Y;
    }
}
