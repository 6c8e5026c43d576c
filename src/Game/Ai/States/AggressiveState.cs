namespace PexloGames;

/// <summary>Plays at fighting with another dinosaur of its home.</summary>
[Unfinished("it only looks at the other one for a while")]
public sealed class AggressiveState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Aggressive, animator, navMeshAgent)
{
    /// <summary>Seconds between two play-fights, and until the other one joins.</summary>
    public const float COOLDOWN_TIME = 15, REACTION_TIME = 0.5f;

    const float duration = 3;

    float left;

    /// <summary>It may play at once.</summary>
    public float TimeSinceLastAggressive { get; set; } = COOLDOWN_TIME + 1;
    public Dino? aggressiveTarget { get => field.Alive(); set; }

    public void TargetReactAggressively() => aggressiveTarget?.AI?.StartAggressiveBehaviour(dinoTransform.Get<Dino>());

    public override void StartState()
    {
        StopNavMeshAgent(disableAgent: false);
        left = duration;
    }

    public override void StateUpdate()
    {
        if (aggressiveTarget is { } target) dinoAI.FaceTowardsTarget(target.Object, 1);
        left -= Time.Delta;
        if (left <= 0 || aggressiveTarget is null) dinoAI.StartPatrolling();
    }

    public override void StateEnd() => TimeSinceLastAggressive = 0;
}
