namespace PexloGames;

/// <summary>
/// The usual state: the dinosaur stands for a while, walks to a place nearby and stands again. A wild one watches for players meanwhile.
/// One that is being tamed stays where it is, because it might turn into the player.
/// </summary>
public sealed class PatrollingState(DinoAI dinoAI, Animator animator, NavAgent navMeshAgent)
    : DinoAiState(dinoAI, DinoAIState.Patrolling, animator, navMeshAgent)
{
    public enum PatrolState { Idle, Moving }

    public const float MIN_IDLE_TIME = 8, MAX_IDLE_TIME = 12;

    const float cosineTwoDegrees = 0.999f, walkSpeed = 2, angularSpeed = 40, leastRoom = 0.999f, roomBeforeSnout = 1, patience = 6;

    /// <summary>The distance that a wild dinosaur's snout keeps from the player when it walks past him.</summary>
    const float distanceToPlayer = 3;

    /// <summary>The share of pauses that become a nap, and the seconds for getting up.</summary>
    const float napChance = 0.3f, secondsToRise = 3.5f;
    const int mostTries = 30, triesPerFrame = 3;

    static readonly LayerMask inTheWay = LayerMask.Of(nameof(Layers.Horse), "Obstacle", "Tree");

    readonly NavPath navMeshPath = new();
    readonly Collider[] cachedSpherOverlapColliders = new Collider[4];

    Vector3 startPos = dinoAI.Object.Position, previousPos;
    int tries;
    float idleTimeDuration, currentIdlingTime, leastLeft, noNearerFor;
    bool hasPatrolDestination, correctingWanderPosition;

    /// <summary>Its own speeds, which it gets back at the end. One that is mounted ends this state without having begun it.</summary>
    float cachedSpeed = navMeshAgent.speed, cachedAngularSpeed = navMeshAgent.angularSpeed;

    public PatrolState CurrentPatrolState { get; private set; }

    /// <summary>The longest distance from the place where it began.</summary>
    public float WanderRadius { get; set; } = 10;

    CustomPatrolBehaviour? Route => dinoAI.customPatrolBehaviour;

    public void ResetStartPosition() => startPos = dinoTransform.Position;

    public override void StartState()
    {
        correctingWanderPosition = false;
        (cachedSpeed, cachedAngularSpeed) = (navMeshAgent.speed, navMeshAgent.angularSpeed);
        (navMeshAgent.speed, navMeshAgent.angularSpeed) = (walkSpeed, angularSpeed);
        previousPos = startPos;
        SetToPatrolMoving();
        dinoAI.Hear(dinoAI.battleEntity.OnHealthChanged, dinoAI.FightBack);
    }

    public override void StateUpdate()
    {
        if (CurrentPatrolState == PatrolState.Moving) PatrolMovingLogic();
        else PatrolIdleLogic();
        if (dinoAI.tamedState == TamedState.Tamed || !dinoAI.IsCurious) return;

        if (dinoAI.NoticedTarget.Alive() is { } target && dinoAI.PathToTargetIsShortEnoughToAttack(target))
        {
            if (target.GetAbove<Rider>() is { } rider && dinoAI.BasicCanTargetRider(rider)) dinoAI.StartMonitoring(rider);
        }
        else if (dinoAI.alertableBySound is { ThreatPercent: > 0 }) dinoAI.StartAlert();
    }

    public override void StateEnd()
    {
        CurrentPatrolState = PatrolState.Idle;
        animator.SetBool(AnimationManager.LYING, false);
        navMeshAgent.ResetPathIfEnabled();
        if (navMeshAgent.IsAlive) (navMeshAgent.speed, navMeshAgent.angularSpeed) = (cachedSpeed, cachedAngularSpeed);
        dinoAI.Unhear(dinoAI.battleEntity.OnHealthChanged, dinoAI.FightBack);
    }

    public void ReturnWithoutPause() => correctingWanderPosition = true;

    /// <summary>Chooses the next point of its route, or a free place nearby.</summary>
    public void SetPatrolDestination()
    {
        navMeshAgent.Enabled = true;
        if (!FindNextWay())
        {
            if (tries is 0 or >= mostTries) SetToPatrolIdle();
            return;
        }
        navMeshAgent.IsStopped = false;
        navMeshAgent.Follow(navMeshPath);
        hasPatrolDestination = true;
        (leastLeft, noNearerFor) = (float.PositiveInfinity, 0);
    }

    /// <summary>Returns false if there is no path. Without a route, several frames may be needed to find one.</summary>
    bool FindNextWay()
    {
        var here = dinoTransform.Position;
        if (Route is { } route)
        {
            var point = route.GetNextPatrolPoint();
            previousPos = here;
            if (navMeshAgent.FindPath(point.Object.Position, navMeshPath)) return true;

            Debug.LogError("Could not find path to sneak patrol point: " + point.Object.Name);
            return false;
        }
        if (((here - startPos) with { Y = 0 }).Length() >= WanderRadius) return navMeshAgent.FindPath(previousPos, navMeshPath);

        // Only a few places per frame, because finding a path is slow.
        previousPos = here;
        for (int end = tries + triesPerFrame; tries < end; tries++)
        {
            var place = RandomPositionHandler.RandomNavSphere(startPos, WanderRadius);
            if (!float.IsFinite(place.X) || !LeavesPlayerAlone(place) || !HasRoomAt(place)) continue;
            if (navMeshAgent.FindPath(place, navMeshPath) && dinoAI.PathWithinWanderDistance(navMeshPath)) return true;
        }
        return false;
    }

    /// <summary>False if the way would bring the dinosaur's neck or tail into the player. Ways that lead away from him are always allowed.</summary>
    bool LeavesPlayerAlone(Vector3 place)
    {
        if (Game.LocalRider is not { } player) return true;

        Vector3 way = (place - dinoTransform.Position) with { Y = 0 }, him = (player.Object.Position - dinoTransform.Position) with { Y = 0 };
        float share = Vector3.Dot(him, way) / MathF.Max(1, way.LengthSquared());
        return share <= 0 || Vector3.Distance(him, way * MathF.Min(share, 1))
            > Footprint.Of(dinoTransform).Snout + (dinoAI.tamedState == TamedState.Tamed ? distanceToFriend : distanceToPlayer);
    }

    /// <summary>Checks for enough room to turn round with snout and tail. After many failed tries it accepts less room.</summary>
    bool HasRoomAt(Vector3 place)
    {
        if (dinoAI.DinoHome is { } home && !home.Holds(dinoAI.Object.Get<Dino>()!, place)) return false;

        float room = float.Lerp(MathF.Max(leastRoom, navMeshAgent.length / 2 + roomBeforeSnout), leastRoom, (float)tries / mostTries);
        int count = Physics.OverlapSphere(place, room, cachedSpherOverlapColliders, inTheWay);
        for (int i = 0; i < count; i++)
            if (cachedSpherOverlapColliders[i].Object.GetAbove<DinoAI>() != dinoAI) return false;
        return true;
    }

    void PatrolIdleLogic()
    {
        var point = Route?.CurrentPatrolPoint;
        if (point.Alive() is { } place) dinoAI.RotateToFaceDirection(place.Object.Forward, 2, cosineTwoDegrees);
        else dinoAI.UpdateMovingAnimParameters();

        currentIdlingTime += Time.Delta;
        if (idleTimeDuration - currentIdlingTime < secondsToRise) animator.SetBool(AnimationManager.LYING, false);
        if (Route is { RemainIdle: true } || currentIdlingTime < idleTimeDuration) return;

        CurrentPatrolState = PatrolState.Moving;
        dinoAI.RandomlyStartBehaviour();
    }

    void PatrolMovingLogic()
    {
        dinoAI.UpdateMovingAnimParameters();
        if (!hasPatrolDestination && !dinoAI.BeingTamed) SetPatrolDestination();
        if (!hasPatrolDestination) return;

        navMeshAgent.IsStopped = WaitsForFriend();
        if (Route is null && !correctingWanderPosition && Vector3.Distance(startPos, dinoTransform.Position) > WanderRadius)
        {
            // It is too far away from its place and will return after a pause.
            correctingWanderPosition = true;
            SetToPatrolIdle();
        }
        else if (dinoAI.HasFinishedMoving() || GetsNoNearer())
        {
            correctingWanderPosition = false;
            SetToPatrolIdle();
        }
    }

    /// <summary>True if something blocks the way or the destination.</summary>
    bool GetsNoNearer()
    {
        const float progress = 0.5f;
        if (navMeshAgent.RemainingDistance < leastLeft - progress) (leastLeft, noNearerFor) = (navMeshAgent.RemainingDistance, 0);
        return (noNearerFor += Time.Delta) > patience;
    }

    void SetToPatrolMoving()
    {
        hasPatrolDestination = false;
        tries = 0;
        CurrentPatrolState = PatrolState.Moving;
        navMeshAgent.IsStopped = true;
    }

    void SetToPatrolIdle()
    {
        hasPatrolDestination = false;
        tries = 0;
        CurrentPatrolState = PatrolState.Idle;
        navMeshAgent.IsStopped = true;
        currentIdlingTime = 0;
        idleTimeDuration = Route?.CurrentPatrolPoint.Alive() is { } point ? Chance.Range(point.waitTimeMin, point.waitTimeMax) : Chance.Range(MIN_IDLE_TIME, MAX_IDLE_TIME);
        animator.SetBool(AnimationManager.LYING, Route is null && dinoTransform.Get<Dino>() is not { CarriesSomebody: true } && Chance.Value < napChance);
    }
}
