namespace PexloGames;

/// <summary>Lies hurt where it is, until somebody heals it.</summary>
public sealed class InjuredState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Injured, animator, navMeshAgent)
{
    const float gettingUp = 0.5f;

    public override void StartState()
    {
        StopNavMeshAgent(disableAgent: true);
        dinoAI.StopAnimatorMoving();
        SetInjuredBool(true);
        EnableNavMeshObstacle();
    }

    public override void StateUpdate() { }
    public override void StateEnd() => DisableNavMeshObstacle();

    public void SetHealed()
    {
        DisableNavMeshObstacle();
        SetInjuredBool(false);
        dinoAI.PerformActionAfterRealtimeDelay(dinoAI.StartTamedDinoBehaviour, gettingUp);
    }

    public void SetInjuredBool(bool injured) => animator.SetBool(AnimationManager.INJURED, injured);
}
