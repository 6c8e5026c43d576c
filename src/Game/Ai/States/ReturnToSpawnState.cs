namespace PexloGames;

/// <summary>Gives up on a player and goes home, but keeps an eye on whoever comes near.</summary>
public sealed class ReturnToSpawnState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.ReturnToSpawnState, animator, navMeshAgent)
{
    const float arriving = 1;

    /// <summary>It does not run back to what it has just run from.</summary>
    const float waryPace = 2;

    Rider? rider;
    float formerSpeed;

    public void StartMovingToPoint(Vector3 destination, Rider rider)
    {
        StartState();
        navMeshAgent.Enabled = true;
        navMeshAgent.Warp(dinoTransform.Position);
        navMeshAgent.IsStopped = false;
        navMeshAgent.Destination = destination;
        dinoAI.battleEntity.OnHealthChanged += AttackRider;
        this.rider = rider;
    }

    public override void StartState() => (formerSpeed, navMeshAgent.speed) = (navMeshAgent.speed, waryPace);

    public override void StateUpdate()
    {
        dinoAI.UpdateMovingAnimParameters();
        if (!navMeshAgent.IsPathPending && navMeshAgent.RemainingDistance < arriving) dinoAI.StartPatrolling();
        else if (dinoAI.NoticedRider is { } seen) dinoAI.StartMonitoring(seen);
    }

    public override void StateEnd()
    {
        navMeshAgent.speed = formerSpeed;
        dinoAI.battleEntity.OnHealthChanged -= AttackRider;
    }

    void AttackRider()
    {
        if (!dinoAI.battleEntity.IsDead && rider.Alive() is { } attacker) dinoAI.StartAttacking(attacker, false);
    }
}
