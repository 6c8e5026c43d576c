/*
 * Holds a dinosaur in place after a sound and turns it towards the rider who made it, while an
 * overlay shows how near he is to being seen. StartState takes the target from the sound detector.
 * StateUpdate then turns, fills the overlay and starts monitoring once a rider is noticed.
 * Silence, or a dinosaur that cannot attack, leads back to patrolling, and StateEnd removes the
 * health handler and empties the overlay.
 */
namespace PexloGames;

/// <summary>The dinosaur has heard something and turns towards it, faster for louder sounds. If nothing follows it calms down.</summary>
public sealed class AlertedState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent, float startRotatingAlertnessPercent)
    : DinoAiState(dinoAI, DinoAIState.Alerted, animator, navMeshAgent)
{
    const float returnToPatrolTime = 3, facingDegrees = 0.1f, forgetRate = 5;

    float timeSinceAlerted;

    Rider? target { get => field.Alive(); set; }

    public Action? OnAlertStateEntered { get; set; }

    /// <summary>0 if it cannot see the player at all, 1 if it is about to detect him.</summary>
    public float percTillDetection { get; private set; }

    public override void StartState()
    {
        timeSinceAlerted = 0;
        dinoAI.Hear(dinoAI.battleEntity.OnHealthChanged, dinoAI.FightBack);
        if (dinoAI.alertableBySound?.TargetSoundMaker is not { } maker)
        {
            GoToPatrol();
            return;
        }
        StopNavMeshAgent(disableAgent: false);
        dinoAI.StopAnimatorMoving();
        target = maker.Object.GetAbove<Rider>();
        if (dinoAI.alertedSound is { } call && dinoAI.audioSource.Alive() is { } voice) SoundManager.Instance?.PlayOnce(call, voice, 1, 1);
        OnAlertStateEntered?.Invoke();
    }

    public override void StateUpdate()
    {
        timeSinceAlerted += Time.Delta;
        if (timeSinceAlerted > returnToPatrolTime || !dinoAI.CanAttack)
        {
            GoToPatrol();
            return;
        }

        float threat = dinoAI.alertableBySound?.ThreatPercent ?? 0;
        // The limit therefore counts 3 seconds of unbroken silence, not the time since the first
        // sound.
        if (threat > 0) timeSinceAlerted = 0;
        // The first rider is kept until he is no longer alive. Later sounds by others do not
        // replace him.
        target ??= dinoAI.alertableBySound?.TargetSoundMaker.Alive()?.Object.GetAbove<Rider>();
        if (target is { } suspect)
        {
            if (!dinoTransform.IsFacingTarget(suspect.Object, facingDegrees)) UpdateRotation(suspect.Object, threat);
            else dinoAI.UpdateMovingAnimParameters();
            UpdateThreatOverlay(suspect.Object);
        }
        if (dinoAI.NoticedRider is { } seen) dinoAI.StartMonitoring(seen);
    }

    public override void StateEnd()
    {
        dinoAI.Unhear(dinoAI.battleEntity.OnHealthChanged, dinoAI.FightBack);
        percTillDetection = 0;
        dinoAI.threatOverlay?.SetVisionAmount(0);
    }

    void GoToPatrol()
    {
        target = null;
        dinoAI.StartPatrollingImmediately();
    }

    void UpdateRotation(SceneObject suspect, float threat)
    {
        // With a start value of 0.2, a threat of 0.6 and a target 90 degrees aside, the turning
        // factor is 0.5 * 0.4 / 0.8 = 0.25.
        float aside = Numbers.Angle(dinoTransform.Forward, suspect.Position - dinoTransform.Position) / 180;
        dinoAI.FaceTowardsTarget(suspect, aside * (threat - startRotatingAlertnessPercent) / (1 - startRotatingAlertnessPercent));
    }

    void UpdateThreatOverlay(SceneObject suspect)
    {
        if (dinoAI.angleBasedDetection is not { } eyes) return;

        var way = suspect.Position - dinoTransform.Position;
        float halfView = eyes.fieldOfViewAngle / 2, reach = eyes.detectionRangeSqrd;
        float inView = 1 - Numbers.Share(halfView, 180, Numbers.Angle(dinoTransform.Forward, way));
        // Both bounds are squared distances, so 1.5 times the square is only about 1.22 times the
        // range.
        float near = 1 - Numbers.Share(reach, 1.5f * reach, way.LengthSquared());
        // Behind an obstacle the value sinks from what the overlay shows, by a tenth in a frame of
        // 0.02 seconds, instead of dropping to 0 at once.
        percTillDetection = eyes.Obstacle is null ? inView * near : Numbers.Lerp(dinoAI.threatOverlay?.FillAmount ?? percTillDetection, 0, Time.Delta * forgetRate);
        dinoAI.threatOverlay?.SetVisionAmount(percTillDetection);
    }
}
