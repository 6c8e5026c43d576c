namespace PexloGames;

/// <summary>Lies hurt where it is, until somebody heals it or it has recovered enough.</summary>
public sealed class InjuredState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Injured, animator, navMeshAgent)
{
    const float gettingUp = 0.5f;

    readonly Dino dino = dinoAI.Object.Get<Dino>()!;
    bool isGettingUp;

    public override void StartState()
    {
        isGettingUp = false;
        StopNavMeshAgent(disableAgent: true);
        dinoAI.StopAnimatorMoving();
        SetInjuredBool(true);
        EnableNavMeshObstacle();
    }

    public override void StateUpdate()
    {
        if (!dino.Injured) SetHealed();
    }

    public override void StateEnd() => DisableNavMeshObstacle();

    public void SetHealed()
    {
        if (isGettingUp) return;

        isGettingUp = true;
        DisableNavMeshObstacle();
        SetInjuredBool(false);
        dinoAI.After(Wait.RealSeconds(gettingUp), GetUp);
    }

    /// <summary>Unless it has been mounted or called meanwhile.</summary>
    void GetUp()
    {
        if (dinoAI.aiState == DinoAIState.Injured) dinoAI.StartTamedDinoBehaviour();
    }

    public void SetInjuredBool(bool injured) => animator.SetBool(AnimationManager.INJURED, injured);
}
