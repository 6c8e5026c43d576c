namespace PexloGames;

/// <summary>Movement without steering: the player follows a path to a destination, on the ground or in the air.</summary>
public sealed class JoypawnTapMovement(JoyPawn joyPawn) : AbstractJoypawnMovement
{
    const float TAP_MOVE_MIN_DIST = 0.3f;

    readonly NavPath wideWay = new();

    /// <summary>There are no paths in deep water, so he goes to the shore first and then on to the destination.</summary>
    Vector3? goesOnTo, shore;

    /// <summary>How near he has come to the guide that waits for him, and the seconds since then.</summary>
    float nearest, heldFor;

    /// <summary>
    /// True if the next way round keeps away from what it passes. A single post is no gap, and would hold the mount again. Between rocks the first way
    /// fits better.
    /// </summary>
    bool keepsAway;

    public override void OnStart()
    {
        Forget();
        ForgetDelay();
        var root = joyPawn.Object;
        var before = root.Forward with { Y = 0 };
        joyPawn.FaceAsModel();
        if (joyPawn.navAgent is { } agent)
        {
            agent.baseOffset = joyPawn.currentHeightAboveGround;
            agent.Enabled = true;
            agent.IsStopped = false;
            agent.movesObject = false;
            agent.Warp(root.Position);
            if (agent.IsOnMesh) agent.ResetPath();
            agent.NextPosition = root.Position;
            agent.berth = Game.CurrentMountedDino is { } mount && !joyPawn.isFlying ? Footprint.Of(mount.Object).Radius : 0;
        }
        GameCamera.Instance.AdjustOrbitalRotations(Numbers.AngleAbout(root.Forward with { Y = 0 }, before, Vector3.UnitY));
    }

    public override void OnEnd() => joyPawn.navAgent?.speed = joyPawn.MovementProfile.groundMoveSpeed;

    public void GoTo(Vector3 destination)
    {
        if (joyPawn.navAgent is not { } agent) return;

        agent.IsStopped = keepsAway = false;
        if (agent.IsOnMesh)
        {
            Forget();
            agent.Destination = destination;
        }
        else (goesOnTo, shore) = (destination, shore ?? SafeGround.Near(joyPawn.Object.Position));
    }

    public void Forget() => goesOnTo = shore = null;

    public override Vector3 GetVelocity()
    {
        if (joyPawn.navAgent is not { } agent) return default;
        if (goesOnTo is { } goal && agent.IsOnMesh) GoTo(goal);
        if (shore is { } dry && joyPawn.CanMove && !joyPawn.isMounting) return Toward((dry - joyPawn.Object.Position) with { Y = 0 });
        if (!GoesOn(agent))
        {
            joyPawn.animator.SetFloat(AnimationManager.VELX, 0);
            if (agent.IsOnMesh) agent.ResetPath();
            return default;
        }

        LetWait(agent);
        return Toward(RoundOthers(agent.NextPosition) - joyPawn.Object.Position);
    }

    /// <summary>
    /// The agent leads him along the path, and waits for a mount that still turns and for a walker who has lost sight of it. Otherwise he would cut
    /// the corner behind which his guide has gone. If something holds him there, it fetches him and leads him round.
    /// </summary>
    void LetWait(NavAgent guide)
    {
        const float furthestAhead = 2, near = 1;
        var way = (guide.NextPosition - joyPawn.Object.Position) with { Y = 0 };
        bool waits = Game.CurrentMountedDino is not null ? way.Length() > furthestAhead
            : way.Length() > near && !Navigation.IsStraight(joyPawn.Object.Position, guide.NextPosition, guide.areas);
        guide.speed = waits ? 0 : joyPawn.MovementProfile.groundMoveSpeed;
        if (!waits)
        {
            ForgetDelay();
            return;
        }

        guide.Velocity = default;
        if (guide.IsPathPending || !IsHeld(way)) return;

        ForgetDelay();
        guide.NextPosition = joyPawn.Object.Position;
        if (!FindsWideWay(guide)) GoTo(guide.Destination);
    }

    /// <summary>Leads a mount round the gap that it does not fit through. That takes longer to plan, so nobody begins with it.</summary>
    bool FindsWideWay(NavAgent guide)
    {
        if (guide.berth == 0) return false;

        Navigation.FindPath(joyPawn.PlaceOnGround, guide.Destination, wideWay, guide.CreateQueryFilter() with { Width = 2 * guide.berth });
        bool leadsOn = guide.Follow(wideWay, keepsAway);
        keepsAway = !keepsAway;
        return leadsOn;
    }

    /// <summary>True if he looks where he wants to go, and an obstacle lets him come no nearer. Others let a mount pass after a while.</summary>
    bool IsHeld(Vector3 way)
    {
        const float facing = 0.97f, gain = 0.1f, patience = 0.2f;
        float distance = way.Length();
        if (distance < nearest - gain || Vector3.Dot(way / distance, joyPawn.Object.Forward) < facing) (nearest, heldFor) = (distance, 0);
        heldFor += Time.Delta;
        if (heldFor <= patience) return false;

        return joyPawn.Model.Get<CapsuleCollider>() is not { isLying: true } body
            || LongBody.HoldsOff(joyPawn.Object, body, way / distance * joyPawn.MovementProfile.groundMoveSpeed);
    }

    void ForgetDelay() => (nearest, heldFor) = (float.PositiveInfinity, 0);

    Vector3 Toward(Vector3 next)
    {
        var root = joyPawn.Object;
        var velocity = next / MathF.Max(1, next.Length()) * (joyPawn.MovementProfile.groundMoveSpeed * joyPawn.SpeedBuff);
        var animator = joyPawn.animator;
        float side = Vector3.Dot(Flat(root.Right), Flat(next));
        animator.SetFloatZeroClamped(AnimationManager.VELX, float.Lerp(animator.GetFloat(AnimationManager.VELX), side, 0.1f));
        TurnTo(velocity);
        return Vector3.Dot(velocity, root.Forward) < 0 ? default : velocity;
    }

    bool GoesOn(NavAgent agent)
    {
        if (agent.IsPathPending) return true;
        if (!joyPawn.CanMove || joyPawn.isMounting) return false;
        return agent.HasPath || ((agent.PathEnd - joyPawn.Object.Position) with { Y = 0 }).Length() > TAP_MOVE_MIN_DIST;
    }

    /// <summary>Paths lead through characters who stand still, such as his own mount. On foot he walks round them.</summary>
    Vector3 RoundOthers(Vector3 goal)
    {
        const float shoulders = 0.3f, room = 0.6f, goalDistance = 0.6f, mostAbove = 3;
        if (joyPawn.isFlying || Game.CurrentMountedDino is not null) return goal;

        var here = joyPawn.Object.Position;
        for (int i = 0; i < BattleEntity.All.Count; i++)
        {
            var other = BattleEntity.All[i];
            if (other.IsDead || !other.Object.IsActive || MathF.Abs(other.Object.Position.Y - here.Y) > mostAbove) continue;

            var body = Footprint.Of(other.Object);
            if (body.Spine == Vector3.Zero || body.DistanceTo(goal) < goalDistance) continue;

            var first = body.WayRound(here, goal, shoulders, room);
            if (first != goal) return StepTowards(first);
        }
        return goal;

        // The corner can be higher than the ground.
        Vector3 StepTowards(Vector3 corner)
        {
            var step = here + ((corner - here) with { Y = 0 }).Normalised();
            return Navigation.Sample(step, out var ground, mostAbove) ? step with { Y = ground.Y } : step;
        }
    }

    void TurnTo(Vector3 velocity)
    {
        var root = joyPawn.Object;
        float rate = joyPawn.isFlying ? joyPawn.MovementProfile.flyingRotationSpeed : joyPawn.MovementProfile.tankRotationSpeed;
        float turn = MathF.Min(rate * Time.Delta, Numbers.Angle(Flat(root.Forward), Flat(velocity)));
        if (Vector3.Dot(Flat(root.Right), Flat(velocity)) < 0) turn = -turn;
        root.Forward = Vector3.Transform(root.Forward, Turn.Yaw(turn));
    }

    static Vector3 Flat(Vector3 direction) => (direction with { Y = 0 }).Normalised();
}
