namespace PexloGames;

/// <summary>Lies injured until it is healed or has recovered.</summary>
public sealed class InjuredState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Injured, animator, navMeshAgent)
{
    const float secondsToGetUp = 0.5f;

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

    /// <summary>It may be healed on its way to the holding pen, and would walk about there as if it were hurt.</summary>
    public override void StateEnd()
    {
        DisableNavMeshObstacle();
        SetInjuredBool(false);
    }

    public void SetHealed()
    {
        if (isGettingUp) return;

        isGettingUp = true;
        DisableNavMeshObstacle();
        SetInjuredBool(false);
        dinoAI.After(Wait.RealSeconds(secondsToGetUp), GetUp);
    }

    /// <summary>Does nothing if the state has changed meanwhile, for example because the player mounted it.</summary>
    void GetUp()
    {
        if (dinoAI.aiState == DinoAIState.Injured) dinoAI.StartTamedDinoBehaviour();
    }

    public void SetInjuredBool(bool injured) => animator.SetBool(AnimationManager.INJURED, injured);
}
