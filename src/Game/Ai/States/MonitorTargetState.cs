/*
 * Keeps a dinosaur turned towards one rider and decides from distance, time and its reaction which
 * behaviour of dinoAI comes next. Initialize supplies the rider, halts the agent and subscribes to
 * health changes; StateUpdate relies on that rider and goes back to patrolling without one. Each
 * update turns the body, measures the squared distance, feeds the overlay and then lets
 * HandleReaction flee or attack. A health change bypasses all this through StartAttacking, until
 * StateEnd unsubscribes.
 */
namespace PexloGames;

/// <summary>Watches a player it has seen, and then flees, attacks, or waits until he comes too near.</summary>
public sealed class MonitorTargetState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.MonitorState, animator, navMeshAgent)
{
    // Cosines of the angle to the player at which it stops turning, and at which it begins again.
    const float facingToStopTurning = 0.9f, facingToStartTurning = 0.86f;
    /// <summary>
    /// The factor applies to a squared distance: with detectionDistanceSqrd 100 the limit is 200,
    /// so interest ends at about 14.1 units instead of 10.
    /// </summary>
    const float interestFactor = 2, secondsToKnowFriend = 8, secondsFriendIsKnown = 20;

    /// <summary>Its reaction to the first player it met. It keeps that reaction.</summary>
    ThreatReaction? reaction;
    bool canRotate = true;
    float watchedFor;

    Rider? rider { get => field.Alive(); set; }

    public void Initialize(Rider target)
    {
        rider = target;
        canRotate = true;
        watchedFor = 0;
        StopNavMeshAgent(disableAgent: false);
        dinoAI.Hear(dinoAI.battleEntity.OnHealthChanged, StartAttacking);

        var his = target.MountedDino?.AI?.threatCreatureProps ?? target.threatCreatureProps;
        // A mounted rider is judged by his dinosaur's properties if it has some, otherwise by his
        // own. Later calls keep the first result.
        reaction ??= dinoAI.threatCreatureProps is { } mine ? ThreatBehaviourCalculator.CalculateThreatReaction(mine, his) : ThreatReaction.None;
    }

    public override bool IsThreatening => reaction != ThreatReaction.None;

    public override void StartState() { }

    public override void StateUpdate()
    {
        if (rider is not { } watched || !dinoAI.CanAttack)
        {
            dinoAI.StartPatrolling();
            return;
        }

        KeepFacing(watched.Object);
        float distance = Vector3.DistanceSquared(watched.Object.Position, dinoTransform.Position), reach = interestFactor * dinoAI.detectionDistanceSqrd;
        dinoAI.threatOverlay?.SetMonitorPulseRate(distance, reach);
        watchedFor += Time.Delta;
        if (distance > reach) dinoAI.StartPatrolling();
        else if (reaction == ThreatReaction.None && watchedFor > secondsToKnowFriend)
        {
            dinoAI.IsCuriousFrom = Time.SinceStart + secondsFriendIsKnown;
            dinoAI.StartPatrolling();
        }
        HandleReaction(watched, distance);
    }

    public override void StateEnd() => dinoAI.Unhear(dinoAI.battleEntity.OnHealthChanged, StartAttacking);

    void KeepFacing(SceneObject watched)
    {
        var way = (watched.Position - dinoTransform.Position) with { Y = 0 };
        // Falls evenly from 1 straight ahead to 0 behind: 18 degrees give 0.9, where turning
        // stops, and it resumes only beyond about 25 degrees (0.86). The gap prevents flickering
        // between the two.
        float facing = 1 - Numbers.Angle(dinoTransform.Forward with { Y = 0 }, way) / 180;
        canRotate = facing < (canRotate ? facingToStopTurning : facingToStartTurning);
        if (canRotate) dinoAI.FaceTowardsTarget(watched, 1 - facing);
        else dinoAI.UpdateMovingAnimParameters();
    }

    void HandleReaction(Rider watched, float distance)
    {
        // Without properties this comparison with null is false, so the two Monitor reactions do
        // not act.
        bool isTooNear = distance < dinoAI.threatCreatureProps?.ReactDistanceSqrd;
        bool flees = reaction == ThreatReaction.Flee || reaction == ThreatReaction.MonitorFlee && isTooNear;
        bool attacks = reaction == ThreatReaction.Attack || reaction == ThreatReaction.MonitorAttack && isTooNear;
        if (flees) dinoAI.StartFleeing(watched);
        else if (attacks && dinoAI.BasicCanTargetRider(watched) && dinoAI.CanAttackRider(watched))
            dinoAI.StartAttacking(watched, showCutscene: reaction == ThreatReaction.MonitorAttack);
    }

    void StartAttacking()
    {
        if (!dinoAI.battleEntity.IsDead && rider is { } attacker) dinoAI.StartAttacking(attacker, false);
    }
}
