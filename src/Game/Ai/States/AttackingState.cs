namespace PexloGames;

/// <summary>Hunts a player.</summary>
[Unfinished("it gives up at once")]
public sealed class AttackingState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Attacking, animator, navMeshAgent)
{
    public void StartAttacking(Rider rider, bool showCutscene) { }
    public override void StartState() { }
    public override void StateUpdate() => dinoAI.StartPatrolling();
    public override void StateEnd() { }
}
