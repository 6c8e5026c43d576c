namespace PexloGames;

/// <summary>Runs after the player and strikes whenever it can reach him.</summary>
public sealed class AttackingSubState : IState
{
    const float facesHim = 10;
    const int rolls = 99, spellsUpTo = 14;

    /// <summary>From its snout to the skin of its target.</summary>
    const float attackDistance = 0.5f;

    /// <summary>Seconds of running until it stands.</summary>
    const float braking = 0.12f;

    /// <summary>Nearer than this share of the way to its snout, it steps back so fast.</summary>
    const float tooNear = 0.8f, steppingBack = 2;

    const float circlingSpeed = 2.2f;

    /// <summary>Seconds for which it stands below somebody whom it cannot reach.</summary>
    const float patience = 4;

    /// <summary>Who has not come so far in so many seconds is held up by others: he stretches his neck, or looks for a gap.</summary>
    const float stride = 0.5f, heldUpAfter = 1, stretch = 1;

    /// <summary>One blow fells who is on foot. Before each he has so many more seconds to mount or to get away.</summary>
    const float mercy = 2.5f;

    readonly AttackingState attackingState;
    readonly Ability? castableAbility;
    readonly float snout;
    Vector3 startingPositionBeforeAttack, stoodAt;
    float stoodFor, breath, circling, seeksGapFor;

    public AttackingSubState(AttackingState attackingState)
    {
        this.attackingState = attackingState;
        snout = Footprint.Of(Body).Snout;
        castableAbility = FindCastableAbility();
    }

    BattleEntity Fighter => attackingState.battleEntity;
    SceneObject Body => attackingState.Body;
    NavAgent Agent => attackingState.Agent;
    float Mercy => attackingState.IsAgainstWalker ? mercy : 0;

    public void StartState()
    {
        Debug.Log("Starting attacking substate for " + Body.Name);
        startingPositionBeforeAttack = Body.Position;
        (breath, circling) = (Mercy, circlingSpeed);
        if (Fighter.IsDead) attackingState.StopAttacking();
    }

    public void StateUpdate()
    {
        if (Fighter.IsProcessingAbility || attackingState.attackTarget is not { } target) return;

        // A mount is long: it is bitten wherever one comes to it.
        var skin = Footprint.Of(target.Object);
        float distance = skin.ReachFrom(Body.Position), reach = snout + attackDistance + Agent.Velocity.Length() * braking;
        if (distance < (stoodFor > heldUpAfter ? reach + stretch : reach))
        {
            if (distance < reach) stoodFor = 0;
            Agent.ResetPathIfEnabled();
            if (distance < snout * tooNear) StepBack(target.Object);
            FaceAndAttack(target);
        }
        else if (!Fighter.Stunned) ChaseOrStop(target.Object, isBelow: skin.DistanceTo(Body.Position) < reach || IsInTheAir(reach));
    }

    public void StateEnd() { }

    Ability? FindCastableAbility()
    {
        foreach (var spell in Fighter.Spells)
            if (spell.IsCastableByAI) return spell;
        return null;
    }

    void StepBack(SceneObject target)
    {
        var away = ((Body.Position - target.Position) with { Y = 0 }).Normalised();
        Agent.Move((away == Vector3.Zero ? -Body.Forward : away) * (steppingBack * Time.Delta));
    }

    void FaceAndAttack(BattleEntity target)
    {
        if ((breath -= Time.Delta) > 0) attackingState.Mind.Circle(target.Object, circling);
        else if (!Body.IsFacingTarget(target.Object, facesHim)) attackingState.Mind.FaceTowardsTarget(target.Object, 1);
        else if (castableAbility.Alive() is { } spell && Fighter.CanUseAbility(spell) && Chance.Range(1, rolls) <= spellsUpTo) Fighter.UseAbility(spell, target);
        else if (Fighter.BasicAttack.Alive() is { } bite && Fighter.CanUseAbility(bite))
        {
            Fighter.UseBasicAttack(target);

            // When that is over it looks for an opening, so that the player can do something, too.
            (breath, circling) = (Mercy + Chance.Range(0.4f, 1.2f), Chance.Range(0, 2) == 0 ? circlingSpeed : -circlingSpeed);
        }
    }

    /// <summary>Wherever it runs then, it gets no nearer.</summary>
    bool IsInTheAir(float reach) => attackingState.targettedRider is { joyPawn: { isFlying: true } pawn } && pawn.currentHeightAboveGround > reach;

    /// <summary>It follows neither too far from home nor after somebody who got away, be it into the air.</summary>
    void ChaseOrStop(SceneObject target, bool isBelow)
    {
        float reach = Fighter.chaseDistance;
        bool hasWay = !isBelow && Agent.PathStatus != PathStatus.Partial; // whoever meets others that are there already forgets his way
        if (!isBelow && Vector3.Distance(Body.Position, stoodAt) > stride) (stoodAt, stoodFor) = (Body.Position, 0);
        stoodFor += Time.Delta;
        if (stoodFor > patience && !hasWay || Vector3.Distance(Body.Position, target.Position) >= reach || Vector3.Distance(Body.Position, startingPositionBeforeAttack) >= reach)
            attackingState.StopAttacking();
        else if (hasWay && (seeksGapFor > 0 || stoodFor > heldUpAfter)) SeekGap(target);
        else
        {
            Agent.IsStopped = false;
            Agent.Destination = target.Position;
        }
    }

    /// <summary>Round those who keep it from him, now this way, now that.</summary>
    void SeekGap(SceneObject target)
    {
        if (seeksGapFor <= 0) (seeksGapFor, circling) = (Chance.Range(1f, 2.5f), circling > 0 ? -circlingSpeed : circlingSpeed);
        seeksGapFor -= Time.Delta;
        (stoodAt, stoodFor) = (Body.Position, 0);
        Agent.ResetPathIfEnabled();
        attackingState.Mind.Circle(target, circling);
    }
}
