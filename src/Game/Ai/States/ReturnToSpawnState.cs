/*
 * Walks the dinosaur to a given point and patrols on arrival, unless a rider noticed on the way
 * makes it monitor him instead. StartMovingToPoint does the setup, remembering the rider given up
 * on; a health change sends the dinosaur back at him through AttackRider. StateEnd removes that
 * subscription.
 */
namespace PexloGames;

/// <summary>Returns to its place after it has given up on a player, but keeps watching for others.</summary>
public sealed class ReturnToSpawnState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.ReturnToSpawnState, animator, navMeshAgent)
{
    const float arrivalDistance = 1;

    Rider? rider;

    public void StartMovingToPoint(Vector3 destination, Rider rider)
    {
        navMeshAgent.Enabled = true;
        navMeshAgent.Warp(dinoTransform.Position);
        navMeshAgent.IsStopped = false;
        navMeshAgent.Destination = destination;
        dinoAI.Hear(dinoAI.battleEntity.OnHealthChanged, AttackRider);
        this.rider = rider;
    }

    public override void StartState() { }

    public override void StateUpdate()
    {
        dinoAI.UpdateMovingAnimParameters();
        // Arrival is tested first, so it wins over a rider noticed in the same update.
        if (navMeshAgent.HasArrived(arrivalDistance)) dinoAI.StartPatrolling();
        else if (dinoAI.NoticedRider is { } seen) dinoAI.StartMonitoring(seen);
    }

    public override void StateEnd() => dinoAI.Unhear(dinoAI.battleEntity.OnHealthChanged, AttackRider);

    void AttackRider()
    {
        if (!dinoAI.battleEntity.IsDead && rider.Alive() is { } attacker) dinoAI.StartAttacking(attacker, false);
    }
}
