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

    readonly AttackingState attackingState;
    readonly Ability? castableAbility;
    readonly float snout;
    readonly Rider? rider;
    Vector3 startingPositionBeforeAttack;
    double readyFrom;

    public AttackingSubState(AttackingState attackingState)
    {
        this.attackingState = attackingState;
        rider = attackingState.targettedRider;
        snout = Footprint.Of(Body).Snout;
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

        // A mount is long: it is bitten wherever one comes to it.
        float distance = Footprint.Of(target.Object).DistanceTo(Body.Position);
        if (distance < snout + attackDistance + Agent.Velocity.Length() * braking)
        {
            Agent.ResetPathIfEnabled();
            if (distance < snout * tooNear) StepBack(target.Object);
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

    void StepBack(SceneObject target)
    {
        var away = ((Body.Position - target.Position) with { Y = 0 }).Normalised();
        Agent.Move((away == Vector3.Zero ? -Body.Forward : away) * (steppingBack * Time.Delta));
    }

    void FaceAndAttack(BattleEntity target)
    {
        if (!Body.IsFacingTarget(target.Object, facesHim)) attackingState.Mind.FaceTowardsTarget(target.Object, 1);
        else if (castableAbility.Alive() is { } spell && Fighter.CanUseAbility(spell) && Chance.Range(1, rolls) <= spellsUpTo) Fighter.UseAbility(spell, target);
        else if (Time.SinceStart >= readyFrom && Fighter.BasicAttack.Alive() is { } bite && Fighter.CanUseAbility(bite))
        {
            // It takes a breath in between, so that the player can do something, too.
            readyFrom = Time.SinceStart + bite.Cooldown * Chance.Range(0.8f, 1.5f);
            Fighter.UseBasicAttack(target);
        }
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
