namespace PexloGames;

/// <summary>Runs from a player.</summary>
[Unfinished("it stays where it is")]
public sealed class FleeState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Fleeing, animator, navMeshAgent)
{
    public void Initialize(Rider rider) { }
    public override void StartState() { }
    public override void StateUpdate() => dinoAI.StartPatrolling();
    public override void StateEnd() { }
}
