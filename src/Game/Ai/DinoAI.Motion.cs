namespace PexloGames;

/// <summary>The movement of a dinosaur along its path, and the limit for the length of paths.</summary>
public sealed partial class DinoAI
{
    const float standingSpeed = 0.1f, dampTime = 0.1f, turnDampTime = 0.01f, slowestTurn = 0.7f, mostBackward = 0.5f, secondsBetweenMeasures = 0.3f, hurryFactor = 3;

    /// <summary>Degrees per second: the usual turn of a calm dinosaur, and the turn at which its legs only step round.</summary>
    const float calmTurnSpeed = 120, fullTurnSpeed = 40;

    readonly NavPath navMeshPath = new();
    Vector3[] navPathResults = new Vector3[32];
    Vector3 lastPos, lastAhead;
    long lastMeasured;
    bool isComingToRest;
    SceneObject? measuredTarget;
    double measureAgainAt;
    bool isMeasuredShort;

    /// <summary>Sideways and forward speed.</summary>
    public Vector2 Velocity { get; private set; }

    /// <summary>A frightened or angry dinosaur accelerates and turns faster.</summary>
    internal void Hurry(bool hurries)
    {
        navMeshAgent.acceleration = dino.movementProfile.characterAcceleration * (hurries ? hurryFactor : 1);
        navMeshAgent.angularSpeed = calmTurnSpeed + (hurries ? dino.movementProfile.tankRotationSpeed : 0);
    }

    /// <summary>False for players who fly, are defeated, or have a page open.</summary>
    public bool BasicCanTargetRider(Rider rider) =>
        GameManager.Instance?.DinoTargetStrategy.CanTarget(rider) == true && !rider.joyPawn.isFlying && !rider.CurrentBattleEntity.IsDead
        && PlayerScreen.IsShowingView(ViewNames.Follow) && !App.IsPaused;

    public bool CanAttackRider(Rider rider) => CanAttack && PathToTargetIsShortEnoughToAttack(rider.Object);

    /// <summary>The result is kept for a moment, because finding a path is slow.</summary>
    public bool PathToTargetIsShortEnoughToAttack(SceneObject target)
    {
        if (target == measuredTarget && Time.SinceStart < measureAgainAt) return isMeasuredShort;

        measuredTarget = target;
        measureAgainAt = Time.SinceStart + secondsBetweenMeasures;
        return isMeasuredShort = navMeshAgent.IsOnMesh && navMeshAgent.FindPath(target.Position, navMeshPath) && PathWithinWanderDistance(navMeshPath);
    }

    public bool PathWithinWanderDistance(NavPath path) => path.TotalSquaredPathLength(ref navPathResults) < ignoreTargetPathDistance * ignoreTargetPathDistance;

    public bool HasFinishedMoving() => navMeshAgent.Enabled && navMeshAgent.HasArrived();

    /// <summary>Lets the walking animation slow down over the next frames.</summary>
    public void StopAnimatorMoving()
    {
        animator.SetBool(AnimationManager.MOVING, false);
        ComeToRest();
    }

    /// <summary>Stops the walking animation at once, for poses that begin from standing.</summary>
    public void StandStill()
    {
        animator.SetBool(AnimationManager.MOVING, false);
        animator.SetFloat(AnimationManager.VELY, 0);
        animator.SetFloat(AnimationManager.VELX, 0);
        isComingToRest = false;
    }

    void ComeToRest()
    {
        Velocity = Vector2.Zero;
        animator.UpdateFloatOverTime(AnimationManager.VELY, 0, dampTime);
        animator.UpdateFloatOverTime(AnimationManager.VELX, 0, dampTime);
        isComingToRest = animator.GetFloat(AnimationManager.VELY) != 0 || animator.GetFloat(AnimationManager.VELX) != 0;
    }

    /// <summary>Sets the speed of the walking animation from the real movement of the body.</summary>
    public void UpdateMovingAnimParameters()
    {
        // After a pause in these calls, the distance moved since the last one was no walking.
        var (right, ahead) = (Object.Right, Object.Forward);
        if (Time.Frame - lastMeasured > 1) (lastPos, lastAhead) = (Object.Position, ahead);
        var moved = Object.Position - lastPos;
        float turn = 0;
        if (Time.Delta > 0.00001f)
        {
            float aside = Math.Clamp(Vector3.Dot(moved, right) / Time.Delta, -1, 1), forward = Vector3.Dot(moved, ahead) / Time.Delta;
            Velocity = new(aside, MathF.Min(forward < -mostBackward ? mostBackward : forward, dino.movementProfile.groundMoveSpeed));
            turn = Numbers.AngleAbout(lastAhead with { Y = 0 }, ahead with { Y = 0 }, Vector3.UnitY) / Time.Delta / fullTurnSpeed;
        }
        lastPos = Object.Position;
        lastAhead = ahead;
        lastMeasured = Time.Frame;
        isComingToRest = false;

        bool wasMoving = animator.GetFloat(AnimationManager.VELX) != 0 || animator.GetFloat(AnimationManager.VELY) != 0;
        bool moves = Velocity.LengthSquared() > standingSpeed * standingSpeed;
        float angle = moves ? Numbers.AngleAbout(ahead with { Y = 0 }, right * Velocity.X + ahead * Velocity.Y, Vector3.UnitY) : 0;

        // At low speed the body has to turn by stepping aside.
        float stepsRound = float.Lerp(Math.Clamp(turn, -1, 1), angle / 180 * 3, MathF.Min(1, Velocity.Length()));
        animator.UpdateFloatOverTime(AnimationManager.VELX, navMeshAgent.HasPath ? stepsRound : 0, dampTime);
        animator.SetFloat(AnimationManager.VELY, moves ? Velocity.Y : 0);
        animator.SetBool(AnimationManager.MOVING, moves || wasMoving);
    }

    public void FaceTowardsTarget(SceneObject target, float percentOfProfileMoveSpeed) =>
        RotateToFaceDirection((target.Position - Object.Position) with { Y = 0 }, percentOfProfileMoveSpeed, 0.999f);

    /// <summary>
    /// Stops wherever it was going, and turns to the target, with room to roar at it. To be called in each frame, because its state looks for new
    /// ways.
    /// </summary>
    public void Confront(SceneObject target)
    {
        const float roomForJaws = 1.2f;

        navMeshAgent.ResetPathIfEnabled();
        FaceTowardsTarget(target, 1);
        StepOff(target, roomForJaws);
    }

    /// <summary>It may have stood over him, as after a capture that has failed, or when he has sneaked up to it.</summary>
    internal void StepOff(SceneObject target, float room = 0)
    {
        if (Footprint.Of(target).ReachFrom(Object.Position) < Footprint.Of(Object).Snout + room) StepBack(target);
    }

    internal void StepBack(SceneObject target, float speed = 2)
    {
        var away = ((Object.Position - target.Position) with { Y = 0 }).Normalised();
        navMeshAgent.Move((away == Vector3.Zero ? -Object.Forward : away) * (speed * Time.Delta));
    }

    /// <summary>Lets somebody pass who comes this way through its home.</summary>
    /// <param name="toHim">The direction in which he is.</param>
    internal void StepAside(Vector3 way, Vector3 toHim)
    {
        const float speed = 2.5f;

        if (!navMeshAgent.IsOnMesh || Vector3.Dot(way, toHim) >= 0) return;

        animator.SetBool(AnimationManager.LYING, false);
        var right = Vector3.Cross(Vector3.UnitY, way).Normalised();
        navMeshAgent.Move(right * (Vector3.Dot(toHim, right) > 0 ? -speed : speed) * Time.Delta);
    }

    /// <summary>Moves sideways around a target and keeps facing it. A negative speed goes left.</summary>
    internal void Circle(SceneObject target, float speed)
    {
        FaceTowardsTarget(target, 1);
        navMeshAgent.Move(Object.Right * (speed * Time.Delta));
        animator.UpdateFloatOverTime(AnimationManager.VELX, MathF.Sign(speed), dampTime);
        animator.SetBool(AnimationManager.MOVING, true);
    }

    /// <summary>Turns on the spot, with stepping legs.</summary>
    public void RotateToFaceDirection(Vector3 targetDir, float percentOfProfileMoveSpeed, float threshold)
    {
        var wanted = targetDir.Normalised();
        if (wanted == Vector3.Zero) return;

        float share = Math.Clamp(percentOfProfileMoveSpeed, 0, 1);
        float mostDegrees = dino.movementProfile.directionalRotationSpeed * share * (180 / MathF.PI) * Time.Delta;
        float aside = Numbers.AngleAbout(Object.Forward with { Y = 0 }, wanted with { Y = 0 }, Vector3.UnitY);
        Object.Rotation = Turn.Yaw(Math.Clamp(aside, -mostDegrees, mostDegrees)) * Object.Rotation; // it goes on leaning with the slope

        isComingToRest = false;
        float facing = Vector3.Dot(wanted, Object.Forward);
        float turn = facing > threshold || share == 0 ? 0 : Vector3.Dot(Object.Right, wanted) < 0 ? -1 : 1;
        if (share != 1 && turn != 0) turn *= MathF.Max(share, slowestTurn);
        animator.UpdateFloatOverTime(AnimationManager.VELY, 0, dampTime);
        animator.UpdateFloatOverTime(AnimationManager.VELX, turn, turnDampTime);
        animator.SetBool(AnimationManager.MOVING, turn != 0);
    }
}
