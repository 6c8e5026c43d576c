namespace PexloGames;

/// <summary>The base of the AI's states. Every dinosaur creates each state once and keeps it.</summary>
public abstract partial class DinoAiState(DinoAI dinoAI, DinoAIState aiState, Animator animator, NavAgent navMeshAgent) : IState
{
    /// <summary>The distance that a tame dinosaur keeps from the player who lives with it.</summary>
    protected const float distanceToFriend = 0.5f;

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

    /// <summary>True if its next step would push the player over who lives with it. It waits until he has gone, or gives up.</summary>
    protected bool WaitsForFriend()
    {
        const float step = 0.8f, nearer = 0.1f;
        if (dinoAI.tamedState != TamedState.Tamed || Game.LocalRider is not { } player) return false;

        var (body, him) = (Footprint.Of(dinoTransform), player.Object.Position);
        var way = ((navMeshAgent.SteeringTarget - dinoTransform.Position) with { Y = 0 }).Normalised(); // it may turn away from him first
        float then = body.DistanceTo(him - way * step);
        return then < distanceToFriend && then < body.DistanceTo(him) - nearer;
    }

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
