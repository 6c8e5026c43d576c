namespace PexloGames;

/// <summary>Eats what the player gave it.</summary>
[Unfinished("it finds no food by itself")]
public sealed class EatingState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Eating, animator, navMeshAgent)
{
    const float FED_BY_PLAYER_EAT_TIME = 2;

    float left;

    public bool IsEating() => true;
    public bool IsMovingToEatPosition() => false;

    public void StartEatingImmediately()
    {
        StopNavMeshAgent(disableAgent: true);
        StartState();
        dinoAI.StopAnimatorMoving();
        animator.SetBool(AnimationManager.EATING, true);
        left = FED_BY_PLAYER_EAT_TIME;
    }

    public override void StartState() { }

    public override void StateUpdate()
    {
        left -= Time.Delta;
        if (left <= 0) dinoAI.StartTamedDinoBehaviour();
    }

    public override void StateEnd() => animator.SetBool(AnimationManager.EATING, false);
}
