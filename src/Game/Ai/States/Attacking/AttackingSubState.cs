namespace PexloGames;

/// <summary>Chases the player and attacks when he is in range.</summary>
public sealed class AttackingSubState : IState
{
    const float facingDegrees = 10;
    const int rolls = 99, spellRolls = 14;

    /// <summary>The distance from its snout to the target's skin.</summary>
    const float attackDistance = 0.5f;

    /// <summary>Seconds that a running dinosaur needs to stop. Its range grows by that distance.</summary>
    const float brakingSeconds = 0.12f;

    /// <summary>Who has arrived stays until its target is so much further away. Otherwise it would tremble on the edge of its range.</summary>
    const float leeway = 0.4f;

    /// <summary>If the target is nearer than this share of the distance to its snout, it steps back. It strikes all the same if that takes too long.</summary>
    const float tooNearShare = 0.8f, stepBackSpeed = 5, secondsToStepBack = 1.2f;

    const float circlingSpeed = 2.2f;

    /// <summary>Seconds that it waits below a target it cannot reach.</summary>
    const float patience = 4;

    /// <summary>A dinosaur that has not moved this far in this many seconds is blocked by others. It gets more range then, or looks for a gap.</summary>
    const float stride = 0.5f, secondsToBeStuck = 1, extraReachWhenStuck = 1;

    /// <summary>Additional seconds before each attack on a player who is on foot, because one blow defeats him. He can mount or escape in that time.</summary>
    const float mercy = 2.5f;

    const float secondsToLetGo = 8;

    readonly AttackingState attackingState;
    readonly Ability? castableAbility;
    readonly float snout;
    Vector3 startingPositionBeforeAttack, stoodAt;
    float stoodFor, breath, circling, seeksGapFor, hemmedInFor;
    bool hasArrived;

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
        if (Fighter.IsProcessingAbility) hemmedInFor = 0;
        if (Fighter.IsProcessingAbility || attackingState.attackTarget is not { } target) return;

        // Measured to the nearest part of the target, because mounts are long.
        var skin = Footprint.Of(target.Object);
        float distance = skin.ReachFrom(Body.Position), braking = Agent.Velocity.Length() * brakingSeconds;
        float reach = snout + attackDistance + MathF.Max(hasArrived ? leeway : 0, braking);
        hasArrived = distance < reach;
        if (distance < (stoodFor > secondsToBeStuck ? reach + extraReachWhenStuck : reach))
        {
            if (hasArrived) stoodFor = 0;
            Agent.ResetPathIfEnabled();
            if (distance >= snout * tooNearShare) hemmedInFor = 0;
            else if ((hemmedInFor += Time.Delta) < secondsToStepBack)
            {
                breath -= Time.Delta;
                attackingState.Mind.StepBack(target.Object, stepBackSpeed); // or a long neck would swing through him
                attackingState.Mind.FaceTowardsTarget(target.Object, 1);
                return;
            }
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

    void FaceAndAttack(BattleEntity target)
    {
        if ((breath -= Time.Delta) > 0) attackingState.Mind.Circle(target.Object, circling);
        else if (!Body.IsFacingTarget(target.Object, facingDegrees)) attackingState.Mind.FaceTowardsTarget(target.Object, 1);
        else if (castableAbility.Alive() is { } spell && Fighter.CanUseAbility(spell) && Chance.Range(1, rolls) <= spellRolls) Fighter.UseAbility(spell, target);
        else if (Fighter.BasicAttack.Alive() is { } bite && Fighter.CanUseAbility(bite))
        {
            Fighter.UseBasicAttack(target);

            // After an attack it circles for a moment, which gives the player a chance to strike.
            (breath, circling) = (Mercy + Chance.Range(0.8f, 1.7f), Chance.Range(0, 2) == 0 ? circlingSpeed : -circlingSpeed);
        }
    }

    /// <summary>True if the player flies higher than the dinosaur can reach.</summary>
    bool IsInTheAir(float reach) => attackingState.targettedRider is { joyPawn: { isFlying: true } pawn } && pawn.currentHeightAboveGround > reach;

    /// <summary>Gives up if it gets too far from its place, or if the target is too far away or out of reach.</summary>
    void ChaseOrStop(SceneObject target, bool isBelow)
    {
        float reach = Fighter.chaseDistance;
        bool hasWay = !isBelow && Agent.PathStatus != PathStatus.Partial; // an agent that meets others at its goal ends its path, which is no reason to give up
        if (!isBelow && Vector3.Distance(Body.Position, stoodAt) > stride) (stoodAt, stoodFor) = (Body.Position, 0);
        stoodFor += Time.Delta;
        bool isTooFar = Vector3.Distance(Body.Position, target.Position) >= reach
            || Vector3.Distance(Body.Position, startingPositionBeforeAttack) >= reach;
        if (isTooFar || stoodFor > patience && !hasWay) GiveUp();
        else if (hasWay && (seeksGapFor > 0 || stoodFor > secondsToBeStuck)) SeekGap(target);
        else
        {
            Agent.IsStopped = false;
            Agent.Destination = attackingState.targettedRider?.joyPawn.PlaceOnGround ?? target.Position;
        }
    }

    /// <summary>For some seconds it does not look for the player, who may be near. Otherwise the same chase would begin again from here.</summary>
    void GiveUp()
    {
        attackingState.Mind.IsCuriousFrom = Time.SinceStart + secondsToLetGo;
        attackingState.StopAttacking();
    }

    /// <summary>Moves around the others that block its way, alternately to both sides.</summary>
    void SeekGap(SceneObject target)
    {
        if (seeksGapFor <= 0) (seeksGapFor, circling) = (Chance.Range(1f, 2.5f), circling > 0 ? -circlingSpeed : circlingSpeed);
        seeksGapFor -= Time.Delta;
        (stoodAt, stoodFor) = (Body.Position, 0);
        Agent.ResetPathIfEnabled();
        attackingState.Mind.Circle(target, circling);
    }
}
