namespace PexloGames;

/// <summary>Has heard something and looks for it.</summary>
[Unfinished("it forgets at once")]
public sealed class AlertedState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent, float startRotatingAlertnessPercent)
    : DinoAiState(dinoAI, DinoAIState.Alerted, animator, navMeshAgent)
{
    public float StartRotatingAlertnessPercent => startRotatingAlertnessPercent;
    public float percTillDetection => 0;

    public override void StartState() { }
    public override void StateUpdate() => dinoAI.StartPatrollingImmediately();
    public override void StateEnd() { }
}
