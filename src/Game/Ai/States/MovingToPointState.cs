namespace PexloGames;

/// <summary>Walks to a place, around which it lives from then on.</summary>
public sealed class MovingToPointState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.MovingToPoint, animator, navMeshAgent)
{
    const float arrivalDistance = 1;

    public void StartMovingToPoint(Vector3 destination)
    {
        StartState();
        navMeshAgent.Enabled = true;
        navMeshAgent.Warp(dinoTransform.Position);
        navMeshAgent.IsStopped = false;
        navMeshAgent.stoppingDistance = 0; // after it has followed him it would stop far from there
        navMeshAgent.Destination = destination;
    }

    public override void StartState() => dinoAI.Hear(dinoAI.battleEntity.OnHealthChanged, dinoAI.FightBack);

    public override void StateUpdate()
    {
        dinoAI.UpdateMovingAnimParameters();
        if (navMeshAgent.HasArrived(arrivalDistance)) dinoAI.StartPatrolling();
    }

    public override void StateEnd() => dinoAI.Unhear(dinoAI.battleEntity.OnHealthChanged, dinoAI.FightBack);
}
