/*
 * Runs a meal from its start to the return to normal life. StartEatingImmediately and Graze eat on
 * the spot through EatHere, while EatFrom first walks to a heap, turns to it and then eats. Each
 * of them calls StartState itself and sets the phase, which StateUpdate carries on through
 * StoppingEating to ResumeLife. StateEnd has to follow, because it gives back the agent's speed
 * and stopping distance and frees the heap for the next eater. While it is curious, a wild
 * dinosaur also looks and listens for riders during all this.
 */
namespace PexloGames;

/// <summary>The dinosaur eats, either where it stands or at a heap of food that it walks to.</summary>
public sealed class EatingState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Eating, animator, navMeshAgent)
{
    public enum EatingSubState { FedByPlayer, MovingToEatPos, Eating, StoppingEating }

    public const float EAT_MIN_TIME = 3, EAT_MAX_TIME = 6, FED_BY_PLAYER_EAT_TIME = 2;

    const float EAT_POS_STOP_DISTANCE = 0.1f, FACING_ANGLE_LIMIT = 1, secondsToLowerHead = 0.3f, secondsToRaiseHead = 0.5f, patience = 20, walkSpeed = 2;

    /// <summary>
    /// currentEatingTime first counts the walk and the turning against patience, and afterwards the
    /// meal against eatTimeDuration.
    /// </summary>
    float eatTimeDuration, currentEatingTime, stopping, formerStoppingDistance, formerSpeed;
    bool reachedEatPosition;

    public EatingSubState eatingSubState { get; private set; }
    public EatableFood? currentFoodSource { get => field.Alive(); private set; }

    /// <summary>
    /// Grazing counts as FedByPlayer too, because EatHere sets that phase for both.
    /// </summary>
    public bool IsEating() => eatingSubState is EatingSubState.FedByPlayer or EatingSubState.Eating;
    public bool IsMovingToEatPosition() => eatingSubState == EatingSubState.MovingToEatPos;

    public void StartEatingImmediately() => EatHere(FED_BY_PLAYER_EAT_TIME, disableAgent: true);

    /// <summary>The agent stays enabled, because others have to avoid the dinosaur and it may have to flee.</summary>
    public void Graze() => EatHere(Chance.Range(EAT_MIN_TIME, EAT_MAX_TIME), disableAgent: false);

    public void EatFrom(EatableFood foodSource)
    {
        currentFoodSource = foodSource;
        foodSource.currentEater = dinoAI;
        navMeshAgent.Enabled = true;
        navMeshAgent.IsStopped = false;
        navMeshAgent.Destination = foodSource.PlaceFor(dinoAI);
        StartState();
        // Set after StartState, which stores the former speed. The other way round StateEnd would
        // restore the walking speed of 2.
        navMeshAgent.speed = walkSpeed;
        Begin(EatingSubState.MovingToEatPos, Chance.Range(EAT_MIN_TIME, EAT_MAX_TIME));
        reachedEatPosition = false;
    }

    public override void StartState()
    {
        (formerStoppingDistance, formerSpeed) = (navMeshAgent.stoppingDistance, navMeshAgent.speed);
        navMeshAgent.stoppingDistance = EAT_POS_STOP_DISTANCE;
        dinoAI.Hear(dinoAI.battleEntity.OnHealthChanged, dinoAI.FightBack);
    }

    public override void StateUpdate()
    {
        if (IsEating()) HandleEating();
        else if (IsMovingToEatPosition()) MovingToEatPosLogic();
        else if ((stopping += Time.RealDelta) >= secondsToRaiseHead) ResumeLife();
        // ResumeLife may have changed the state in this same update, so the state is asked again
        // before looking for riders.
        if (dinoAI.tamedState == TamedState.Wild && dinoAI.aiState == DinoAIState.Eating) DetectRider();
    }

    public override void StateEnd()
    {
        dinoAI.Unhear(dinoAI.battleEntity.OnHealthChanged, dinoAI.FightBack);
        SetEatingBool(false);
        DisableNavMeshObstacle();
        if (dinoAI.tamedState == TamedState.Wild) navMeshAgent.Enabled = true;
        (navMeshAgent.stoppingDistance, navMeshAgent.speed) = (formerStoppingDistance, formerSpeed);
        // The heap is released before the reference to it is dropped, or it would stay marked as
        // taken.
        currentFoodSource?.currentEater = null;
        currentFoodSource = null;
    }

    void EatHere(float seconds, bool disableAgent)
    {
        StopNavMeshAgent(disableAgent);
        StartState();
        dinoAI.StopAnimatorMoving();
        SetEatingBool(true);
        Begin(EatingSubState.FedByPlayer, seconds);
    }

    void Begin(EatingSubState subState, float seconds)
    {
        eatingSubState = subState;
        eatTimeDuration = seconds;
        currentEatingTime = 0;
    }

    void MovingToEatPosLogic()
    {
        dinoAI.UpdateMovingAnimParameters();
        if (currentFoodSource is not { } food || (currentEatingTime += Time.Delta) > patience)
        {
            ResumeLife();
            return;
        }
        if (!reachedEatPosition)
        {
            navMeshAgent.IsStopped = WaitsForFriend();
            reachedEatPosition = dinoAI.HasFinishedMoving();
            return;
        }

        StopNavMeshAgent(disableAgent: true);
        if (!dinoTransform.IsFacingTarget(food.Object, FACING_ANGLE_LIMIT))
        {
            dinoAI.FaceTowardsTarget(food.Object, 1);
            return;
        }
        dinoAI.StopAnimatorMoving();
        dinoAI.After(Wait.RealSeconds(secondsToLowerHead), StartEatingAnimation);
        EnableNavMeshObstacle();
        eatingSubState = EatingSubState.Eating;
        // Otherwise a walk of 10 seconds would count as eating and end a meal of at most 6 at
        // once.
        currentEatingTime = 0;
    }

    void HandleEating()
    {
        currentEatingTime += Time.Delta;
        if (currentEatingTime <= eatTimeDuration) return;

        eatingSubState = EatingSubState.StoppingEating;
        stopping = 0;
        SetEatingBool(false);
        DisableNavMeshObstacle();
    }

    /// <summary>Returns to its place if it has walked to the food, so that the next one can eat.</summary>
    void ResumeLife()
    {
        // A tamed dinosaur whose heap vanished on the way has no food source any more and takes
        // this branch as well.
        if (dinoAI.tamedState == TamedState.Tamed && currentFoodSource is null) dinoAI.StartTamedDinoBehaviour();
        else dinoAI.StartPatrollingFromFood();
    }

    void StartEatingAnimation()
    {
        // The call comes 0.3 seconds late. The phase alone is not enough to check, because
        // StateEnd leaves it at Eating when the meal is broken off.
        if (eatingSubState != EatingSubState.Eating || dinoAI.aiState != DinoAIState.Eating) return;

        dinoAI.StandStill();
        SetEatingBool(true);
    }

    /// <summary>A wild dinosaur notices players while it eats.</summary>
    void DetectRider()
    {
        if (!dinoAI.IsCurious) return;

        // Sight goes before hearing. A sound needs a known maker too, since AlertedState returns
        // to patrolling at once without one.
        if (dinoAI.NoticedRider is { } rider) dinoAI.StartMonitoring(rider);
        else if (dinoAI.alertableBySound is { ThreatPercent: > 0, TargetSoundMaker: not null }) dinoAI.StartAlert();
    }

    void SetEatingBool(bool eating) => animator.SetBool(AnimationManager.EATING, eating);
}
