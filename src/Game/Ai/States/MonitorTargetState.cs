namespace PexloGames;

/// <summary>Watches a player and makes up its mind.</summary>
[Unfinished("it only watches")]
public sealed class MonitorTargetState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.MonitorState, animator, navMeshAgent)
{
    Rider? rider;

    public void Initialize(Rider rider)
    {
        this.rider = rider;
        StopNavMeshAgent(disableAgent: false);
    }

    public override void StartState() { }

    public override void StateUpdate()
    {
        if (rider.Alive() is { } seen && Vector3.DistanceSquared(seen.Object.Position, dinoTransform.Position) < 2 * dinoAI.detectionDistanceSqrd) dinoAI.FaceTowardsTarget(seen.Object, 1);
        else dinoAI.StartPatrolling();
    }

    public override void StateEnd() { }
}
