namespace PexloGames;

/// <summary>The base of the AI's states. Every dinosaur creates each state once and keeps it.</summary>
public abstract partial class DinoAiState(DinoAI dinoAI, DinoAIState aiState, Animator animator, NavAgent navMeshAgent) : IState
{
    NavObstacle? navMeshObstacle;

    protected DinoAI dinoAI { get; } = dinoAI;
    protected SceneObject dinoTransform => dinoAI.Object;
    protected Animator animator { get; } = animator;
    protected NavAgent navMeshAgent { get; } = navMeshAgent;

    /// <summary>True if the dinosaur counts as being in combat.</summary>
    public virtual bool IsThreatening => false;

    public abstract void StartState();
    public abstract void StateUpdate();
    public abstract void StateEnd();

    /// <summary>Called when the AI is disabled.</summary>
    public virtual void OnDisabled() { }

    protected void StopNavMeshAgent(bool disableAgent)
    {
        if (!navMeshAgent.Enabled) return;

        navMeshAgent.ResetPathIfEnabled();
        navMeshAgent.IsStopped = true;
        if (disableAgent) navMeshAgent.Enabled = false;
    }

    /// <summary>Lets others plan their paths around the dinosaur.</summary>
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
