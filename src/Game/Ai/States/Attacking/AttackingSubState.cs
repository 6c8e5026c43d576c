namespace PexloGames;

/// <summary>Runs after the player and strikes whenever it can reach him.</summary>
public sealed class AttackingSubState : IState
{
    const float facesHim = 10;
    const int rolls = 99, spellsUpTo = 14;

    readonly AttackingState attackingState;
    readonly Ability? castableAbility;
    readonly float attackDistanceSqrd;
    readonly Rider? rider;
    Vector3 startingPositionBeforeAttack;

    public AttackingSubState(AttackingState attackingState)
    {
        this.attackingState = attackingState;
        rider = attackingState.targettedRider;
        float reach = (attackingState.attackTarget?.Object.Get<ITargetData>()?.Radius ?? 0) + attackingState.Mind.dinoRadius;
        attackDistanceSqrd = reach * reach;
        castableAbility = FindCastableAbility();
    }

    BattleEntity Fighter => attackingState.battleEntity;
    SceneObject Body => attackingState.Body;
    NavAgent Agent => attackingState.Agent;

    public void StartState()
    {
        Debug.Log("Starting attacking substate for " + Body.Name);
        if (Fighter.IsDead)
        {
            attackingState.StopAttacking();
            return;
        }
        startingPositionBeforeAttack = Body.Position;
        if (rider.Alive() is not { } hunted) return;

        hunted.battleEntityChanged += StopAttacking;
        hunted.OnPlayerDinoKilled += OnPlayerDinoKilled;
        hunted.OnPlayerKilled += OnPlayerRiderKilled;
    }

    public void StateUpdate()
    {
        if (Fighter.IsProcessingAbility || attackingState.attackTarget is not { } target) return;

        if (InMeleeRange(target))
        {
            Agent.ResetPathIfEnabled();
            Agent.Velocity = Vector3.Zero;
            FaceAndAttack(target);
        }
        else if (!Fighter.Stunned) ChaseOrStop(target.Object.Position);
    }

    public void StateEnd()
    {
        if (rider.Alive() is not { } left) return;

        left.battleEntityChanged -= StopAttacking;
        left.OnPlayerDinoKilled -= OnPlayerDinoKilled;
        left.OnPlayerKilled -= OnPlayerRiderKilled;
    }

    Ability? FindCastableAbility()
    {
        foreach (var spell in Fighter.Spells)
            if (spell.IsCastableByAI) return spell;
        return null;
    }

    bool InMeleeRange(BattleEntity target) => Vector3.DistanceSquared(Body.Position, target.Object.Position) < attackDistanceSqrd;

    void FaceAndAttack(BattleEntity target)
    {
        if (!Body.IsFacingTarget(target.Object, facesHim)) attackingState.Mind.FaceTowardsTarget(target.Object, 1);
        else if (castableAbility.Alive() is { } spell && Fighter.CanUseAbility(spell) && Chance.Range(1, rolls) <= spellsUpTo) Fighter.UseAbility(spell, target);
        else if (Fighter.BasicAttack.Alive() is { } bite && Fighter.CanUseAbility(bite)) Fighter.UseBasicAttack(target);
    }

    /// <summary>It follows neither too far from home nor after somebody who got away.</summary>
    void ChaseOrStop(Vector3 target)
    {
        float reach = Fighter.chaseDistance;
        if (Vector3.Distance(Body.Position, target) >= reach || Vector3.Distance(Body.Position, startingPositionBeforeAttack) >= reach)
        {
            StopAttacking();
            return;
        }
        Agent.IsStopped = false;
        Agent.Destination = target;
    }

    void StopAttacking() => attackingState.StopAttacking();
    void OnPlayerRiderKilled(Rider rider) => StopAttacking();
    void OnPlayerDinoKilled(Dino dino) => StopAttacking();
}
