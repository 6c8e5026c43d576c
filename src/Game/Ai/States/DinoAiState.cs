namespace PexloGames;

/// <summary>One way of behaving. Every dinosaur has one of each and keeps them all its life.</summary>
public abstract class DinoAiState(DinoAI dinoAI, DinoAIState aiState, Animator animator, NavAgent navMeshAgent) : IState
{
    NavObstacle? navMeshObstacle;

    public DinoAIState aiState { get; } = aiState;

    protected DinoAI dinoAI { get; } = dinoAI;
    protected SceneObject dinoTransform => dinoAI.Object;
    protected Animator animator { get; } = animator;
    protected NavAgent navMeshAgent { get; } = navMeshAgent;

    /// <summary>It shows its teeth, or uses them.</summary>
    public virtual bool IsThreatening => false;

    public abstract void StartState();
    public abstract void StateUpdate();
    public abstract void StateEnd();

    /// <summary>The dinosaur's mind was switched off.</summary>
    public virtual void OnDisabled() { }

    protected void StopNavMeshAgent(bool disableAgent)
    {
        if (!navMeshAgent.Enabled) return;

        navMeshAgent.ResetPathIfEnabled();
        navMeshAgent.IsStopped = true;
        if (disableAgent) navMeshAgent.Enabled = false;
    }

    /// <summary>Others plan their ways around it.</summary>
    protected void EnableNavMeshObstacle()
    {
        navMeshObstacle = dinoTransform.Get<NavObstacle>() ?? dinoTransform.Add<NavObstacle>();
        navMeshObstacle.Enabled = navMeshObstacle.isCarving = true;
    }

    protected void DisableNavMeshObstacle()
    {
        navMeshObstacle = navMeshObstacle.Alive() ?? dinoTransform.Get<NavObstacle>();
        if (navMeshObstacle.Alive() is { } obstacle) obstacle.Enabled = obstacle.isCarving = false;
    }
}
