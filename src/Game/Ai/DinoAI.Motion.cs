namespace PexloGames;

/// <summary>How a dinosaur moves its body while its agent leads it, and which ways are too long for it.</summary>
public sealed partial class DinoAI
{
    const float standing = 0.1f, dampTime = 0.1f, turnDampTime = 0.01f, slowestTurn = 0.7f, mostBackward = 0.5f, wayHolds = 0.3f, hurry = 3;

    /// <summary>Degrees a second: as it turns when it is calm, and where turning is all that its legs do.</summary>
    const float calmTurn = 120, fullTurn = 40;

    readonly NavPath navMeshPath = new();
    Vector3[] navPathResults = new Vector3[32];
    Vector3 lastPos, lastAhead;
    long lastMeasured;
    bool isComingToRest;
    SceneObject? measuredTarget;
    double measureAgainAt;
    bool isMeasuredShort;

    /// <summary>Sideways and forward.</summary>
    public Vector2 Velocity { get; private set; }

    /// <summary>Starts and turns faster: out of fear or anger.</summary>
    internal void Hurry(bool hurries)
    {
        navMeshAgent.acceleration = dino.movementProfile.characterAcceleration * (hurries ? hurry : 1);
        navMeshAgent.angularSpeed = calmTurn + (hurries ? dino.movementProfile.tankRotationSpeed : 0);
    }

    /// <summary>Nobody aims at players who fly, who have fallen, or who look at something else than the world.</summary>
    public bool BasicCanTargetRider(Rider rider) =>
        GameManager.Instance?.DinoTargetStrategy.CanTarget(rider) == true && !rider.joyPawn.isFlying && !rider.CurrentBattleEntity.IsDead
        && MainSceneUIManager.Instance?.CurrentViewName == ViewNames.Follow;

    public bool CanAttackRider(Rider rider) => CanAttack && PathToTargetIsShortEnoughToAttack(rider.Object);

    /// <summary>Ways are costly, so the answer holds for a moment.</summary>
    public bool PathToTargetIsShortEnoughToAttack(SceneObject target)
    {
        if (target == measuredTarget && Time.SinceStart < measureAgainAt) return isMeasuredShort;

        (measuredTarget, measureAgainAt) = (target, Time.SinceStart + wayHolds);
        return isMeasuredShort = navMeshAgent.IsOnMesh && navMeshAgent.FindPath(target.Position, navMeshPath) && PathWithinWanderDistance(navMeshPath);
    }

    public bool PathWithinWanderDistance(NavPath path) => path.TotalSquaredPathLength(ref navPathResults) < ignoreTargetPathDistance * ignoreTargetPathDistance;

    public bool HasFinishedMoving() => navMeshAgent.Enabled && !navMeshAgent.IsPathPending && navMeshAgent.RemainingDistance <= navMeshAgent.stoppingDistance;

    public bool AnimatorIsMoving() => animator.GetBool(AnimationManager.MOVING);

    /// <summary>It comes to rest over the next moments.</summary>
    public void StopAnimatorMoving()
    {
        animator.SetBool(AnimationManager.MOVING, false);
        ComeToRest();
    }

    /// <summary>At once, for poses that begin from a stand.</summary>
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

    /// <summary>The legs go as fast as the body really moves.</summary>
    public void UpdateMovingAnimParameters()
    {
        // Whatever carried it while it did something else was no walk.
        var (right, ahead) = (Object.Right, Object.Forward);
        if (Time.Frame - lastMeasured > 1) (lastPos, lastAhead) = (Object.Position, ahead);
        var moved = Object.Position - lastPos;
        float turn = 0;
        if (Time.Delta > 0.00001f)
        {
            float aside = Math.Clamp(Vector3.Dot(moved, right) / Time.Delta, -1, 1), forward = Vector3.Dot(moved, ahead) / Time.Delta;
            Velocity = new(aside, MathF.Min(forward < -mostBackward ? mostBackward : forward, dino.movementProfile.groundMoveSpeed));
            turn = Numbers.AngleAbout(lastAhead with { Y = 0 }, ahead with { Y = 0 }, Vector3.UnitY) / Time.Delta / fullTurn;
        }
        (lastPos, lastAhead, lastMeasured, isComingToRest) = (Object.Position, ahead, Time.Frame, false);

        bool wasMoving = animator.GetFloat(AnimationManager.VELX) != 0 || animator.GetFloat(AnimationManager.VELY) != 0;
        bool moves = Velocity.LengthSquared() > standing * standing;
        float angle = moves ? Numbers.AngleAbout(ahead with { Y = 0 }, right * Velocity.X + ahead * Velocity.Y, Vector3.UnitY) : 0;

        // The slower it goes, the more it has to step round.
        float stepsRound = float.Lerp(Math.Clamp(turn, -1, 1), angle / 180 * 3, MathF.Min(1, Velocity.Length()));
        animator.UpdateFloatOverTime(AnimationManager.VELX, navMeshAgent.HasPath ? stepsRound : 0, dampTime);
        animator.SetFloat(AnimationManager.VELY, moves ? Velocity.Y : 0);
        animator.SetBool(AnimationManager.MOVING, moves || wasMoving);
    }

    public void FaceTowardsTarget(SceneObject target, float percentOfProfileMoveSpeed) =>
        RotateToFaceDirection((target.Position - Object.Position) with { Y = 0 }, percentOfProfileMoveSpeed, 0.999f);

    /// <summary>Goes round somebody and never takes its eyes off him; below 0 to the left.</summary>
    internal void Circle(SceneObject target, float speed)
    {
        FaceTowardsTarget(target, 1);
        navMeshAgent.Move(Object.Right * (speed * Time.Delta));
        animator.UpdateFloatOverTime(AnimationManager.VELX, MathF.Sign(speed), dampTime);
        animator.SetBool(AnimationManager.MOVING, true);
    }

    /// <summary>Turns on the spot, with the steps that belong to it.</summary>
    public void RotateToFaceDirection(Vector3 targetDir, float percentOfProfileMoveSpeed, float threshold)
    {
        var wanted = targetDir.Normalised();
        if (wanted == Vector3.Zero) return;

        float share = Math.Clamp(percentOfProfileMoveSpeed, 0, 1);
        float mostDegrees = dino.movementProfile.directionalRotationSpeed * share * (180 / MathF.PI) * Time.Delta;
        Object.Rotation = Turn.Toward(Object.Rotation, Turn.Look(wanted), mostDegrees);

        isComingToRest = false;
        float facing = Vector3.Dot(wanted, Object.Forward);
        float turn = facing > threshold || share == 0 ? 0 : Vector3.Dot(Object.Right, wanted) < 0 ? -1 : 1;
        if (share != 1 && turn != 0) turn *= MathF.Max(share, slowestTurn);
        animator.UpdateFloatOverTime(AnimationManager.VELY, 0, dampTime);
        animator.UpdateFloatOverTime(AnimationManager.VELX, turn, turnDampTime);
        animator.SetBool(AnimationManager.MOVING, turn != 0);
    }
}
