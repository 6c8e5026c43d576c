/*
 * Runs one play-fight in stages chosen anew by each StateUpdate: find an opponent, approach it,
 * turn to it, then threaten for a random 3 to 10 seconds. Patrolling resumes when that time is
 * over, when no opponent is found or when the approach takes too long. StartState saves the
 * agent's stopping distance and StateEnd restores it, so the two must be called in pairs.
 */
namespace PexloGames;

/// <summary>A play-fight between two dinosaurs of one home: they walk up to each other and threaten.</summary>
public sealed class AggressiveState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Aggressive, animator, navMeshAgent)
{
    /// <summary>Seconds between two play-fights, and seconds until the other dinosaur reacts.</summary>
    public const float COOLDOWN_TIME = 15, REACTION_TIME = 0.5f;

    const float MIN_AGGRESSIVE_TIME = 3, MAX_AGGRESSIVE_TIME = 10, FACING_ANGLE_LIMIT = 20, STOPPING_DISTANCE_AGGRESSIVE = 3, secondsToStance = 0.3f;
    const float longestApproach = 15;

    /// <summary>Tolerance for small dinosaurs, which stop exactly at the edge of their range.</summary>
    const float nearEnough = 0.5f;

    /// <summary>
    /// approachedFor grows only in frames spent walking, and currentAggrTime only while
    /// threatening.
    /// </summary>
    float formerStoppingDistance, aggrTimeDuration, currentAggrTime, approachedFor;
    bool isAnimating;

    /// <summary>Starts above the cooldown, so that the first play-fight can begin at once.</summary>
    public float TimeSinceLastAggressive { get; set; } = COOLDOWN_TIME + 1;
    /// <summary>
    /// Not cleared by StateEnd, so the next play-fight keeps this opponent unless another is set or
    /// it is gone.
    /// </summary>
    public Dino? aggressiveTarget { get => field.Alive(); set; }

    public override bool IsThreatening => isAnimating && currentAggrTime >= secondsToStance;

    /// <summary>
    /// Makes the opponent start its own play-fight with this dinosaur as the target.
    /// </summary>
    public void TargetReactAggressively() => aggressiveTarget?.AI?.StartAggressiveBehaviour(dinoTransform.Get<Dino>());

    public override void StartState()
    {
        navMeshAgent.Enabled = true;
        formerStoppingDistance = navMeshAgent.stoppingDistance;
        navMeshAgent.stoppingDistance = STOPPING_DISTANCE_AGGRESSIVE;
        currentAggrTime = approachedFor = 0;
        aggrTimeDuration = Chance.Range(MIN_AGGRESSIVE_TIME, MAX_AGGRESSIVE_TIME);
    }

    public override void StateUpdate()
    {
        if (aggressiveTarget is not { } opponent)
        {
            aggressiveTarget = FindOtherDino();
            if (aggressiveTarget is null) dinoAI.StartPatrolling();
        }
        else if (isAnimating) RunAggrTimer();
        else if (IsClose(opponent)) FaceThenThreaten(opponent.Object);
        else if ((approachedFor += Time.Delta) > longestApproach) dinoAI.StartPatrolling(); // something blocks the way, or the other one was taken out of the habitat
        else
        {
            // Heads for the middle, so that both can meet there: from 0 and 10 the goal is 5. A
            // new middle is taken only after the last move has finished.
            if (dinoAI.HasFinishedMoving()) navMeshAgent.Destination = (dinoTransform.Position + opponent.Object.Position) / 2;
            navMeshAgent.IsStopped = WaitsForFriend();
            dinoAI.UpdateMovingAnimParameters();
        }
    }

    public override void StateEnd()
    {
        TimeSinceLastAggressive = 0;
        isAnimating = false;
        navMeshAgent.stoppingDistance = formerStoppingDistance;
    }

    void RunAggrTimer()
    {
        currentAggrTime += Time.Delta;
        if (currentAggrTime >= aggrTimeDuration) dinoAI.StartPatrolling();
    }

    void FaceThenThreaten(SceneObject opponent)
    {
        StopNavMeshAgent(disableAgent: false);
        if (!dinoTransform.IsFacingTarget(opponent, FACING_ANGLE_LIMIT))
        {
            dinoAI.FaceTowardsTarget(opponent, 1);
            return;
        }
        dinoAI.StopAnimatorMoving();
        // From the next frame on, StateUpdate only runs the timer, so the stance is scheduled once
        // per fight.
        isAnimating = true;
        dinoAI.After(Wait.RealSeconds(secondsToStance), StartCombatAnimation);
    }

    void StartCombatAnimation()
    {
        // The state may have ended during the delay; StateEnd clears the flag, and the stance is
        // then left out.
        if (isAnimating) dinoAI.StandStill();
    }

    Dino? FindOtherDino()
    {
        // One dinosaur alone has no partner. Otherwise the first other one in the list that has an
        // AI and is not injured is taken.
        if (dinoAI.DinoHome is not { Dinos.Count: > 1 } home) return null;

        foreach (var dino in home.Dinos)
            if (dino.Alive()?.AI is { } other && other != dinoAI && other.aiState != DinoAIState.Injured) return dino;
        return null;
    }

    bool IsClose(Dino opponent)
    {
        // Without target data the opponent never counts as close, and the limit on the approach
        // ends the attempt.
        if (opponent.Object.Get<ITargetData>() is not { } size) return false;

        // Both radii are scaled to the size of their dinosaurs. Radii of 1 and 2 at scale 1 give a
        // reach of 6, so a distance below 6.5 is close; height is ignored.
        float reach = size.Radius * opponent.Object.LocalScale.Z + dinoAI.dinoRadius * dinoTransform.LocalScale.Z + STOPPING_DISTANCE_AGGRESSIVE;
        return (opponent.Object.Position - dinoTransform.Position).x0z().Length() < reach + nearEnough;
    }
}
