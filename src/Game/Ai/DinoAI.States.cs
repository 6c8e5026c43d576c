namespace PexloGames;

/// <summary>The commands that other components can give to a dinosaur.</summary>
public sealed partial class DinoAI
{
    const float secondsToTurnTail = 3, secondsWithoutHeart = 45;

    PatrollingState patrollingState = null!;
    AggressiveState aggressiveState = null!;
    AttackingState attackingState = null!;
    InjuredState injuredState = null!;
    EatingState eatingState = null!;
    MovingToPointState movingToPointState = null!;
    FollowingPlayerState followingPlayerState = null!;
    AlertedState alertedState = null!;
    FleeState fleeState = null!;
    MonitorTargetState monitorTargetState = null!;
    ReturnToSpawnState returnToSpawnState = null!;

    /// <summary>When it lost heart.</summary>
    double? ranFrom;

    public void StartWildDinoBehaviour()
    {
        InitialiseIfNeeded();
        Enabled = true;
        if (tamedState == TamedState.Tamed) LookOut(true); // it was tamed before and has escaped
        tamedState = TamedState.Wild;
        StartPatrolling();
    }

    /// <summary>It stops watching and listening for players.</summary>
    public void StartTamedDinoBehaviour()
    {
        InitialiseIfNeeded();
        Enabled = true;
        patrollingState.ResetStartPosition();
        tamedState = TamedState.Tamed;
        if (dino.Injured) SetToInjured();
        else StartPatrolling();

        LookOut(false);
        if (Object.Get<SoundMaker>() is { } steps) steps.Enabled = false;
    }

    public void StartPatrolling()
    {
        PrepareToWalk();
        aiState = DinoAIState.Patrolling;
        patrollingState.StartState();
    }

    public void StartPatrollingImmediately()
    {
        StartPatrolling();
        patrollingState.SetPatrolDestination();
    }

    /// <summary>It makes room for the next one at once, however far away its place is.</summary>
    internal void StartPatrollingFromFood()
    {
        StartPatrolling();
        patrollingState.ReturnWithoutPause();
    }

    public void StartCustomPatrol(CustomPatrolBehaviour patrolBehaviour)
    {
        PrepareToWalk();
        aiState = DinoAIState.Patrolling;
        customPatrolBehaviour = patrolBehaviour;
        patrollingState.StartState();
    }

    public void StopCustomPatrol() => customPatrolBehaviour = null;

    /// <summary>Starts a play-fight with another dinosaur of the same home. Without a target it chooses one.</summary>
    public bool StartAggressiveBehaviour(Dino? targetDino)
    {
        bool isEating = state == DinoAIState.Eating && !eatingState.IsMovingToEatPosition();
        if (tamedState != TamedState.Tamed || BeingTamed || state == DinoAIState.Injured || isEating) return false;
        if (aggressiveState.TimeSinceLastAggressive <= AggressiveState.COOLDOWN_TIME) return false;

        aiState = DinoAIState.Aggressive;
        aggressiveState.aggressiveTarget = targetDino;
        aggressiveState.StartState();
        return true;
    }

    /// <summary>Starts one of the things a dinosaur does by itself now and then. A tame one eats or plays, a wild plant-eater grazes.</summary>
    public void RandomlyStartBehaviour()
    {
        if (tamedState == TamedState.Wild)
        {
            if (threatCreatureProps is { creaturDiet: CreatureDiet.Herbivore } && Chance.Range(0, 2) == 0) Graze();
            return;
        }

        if (Chance.Range(0, 3) == 0 && FreeFood() is { } food)
        {
            EatFrom(food);
            return;
        }

        int most = DinoHome is { Dinos.Count: >= dinosToPlay } ? 3 : 2;
        if (Chance.Range(0, most) != 2 || !StartAggressiveBehaviour(null)) return;

        patrollingState.StateEnd();
        After(Wait.RealSeconds(AggressiveState.REACTION_TIME), aggressiveState.TargetReactAggressively);
    }

    EatableFood? FreeFood()
    {
        var food = DinoHome?.Yard.Object.Parent?.GetAllBelow<EatableFood>() ?? [];
        var free = food.Where(static food => food.currentEater is null && !food.DinoIsInTheWay()).ToArray();
        return free.Length > 0 ? free[Chance.Range(0, free.Length)] : null;
    }

    public void StartAttacking(Rider rider, bool showCutscene)
    {
        aiState = DinoAIState.Attacking;
        attackingState.StartAttacking(rider, showCutscene);
    }

    /// <summary>
    /// It runs away from the player and begins no fight for a while. Who strikes at it when he has seen it run has it against him again; the blows
    /// before that were meant for the last fight.
    /// </summary>
    public void LoseHeart()
    {
        if (!Enabled || !CanAttack || battleEntity.IsDead) return;

        CanAttack = false;
        ranFrom = Time.SinceStart;
        Hear(battleEntity.OnHealthChanged, DefendItself); // before the state does, which asks whether it can attack
        if (state is DinoAIState.Attacking or DinoAIState.MonitorState && Game.LocalRider is { } rider) StartFleeing(rider);
    }

    /// <summary>Counted in every frame, because a page that hides the dinosaur would end a routine.</summary>
    void Recover()
    {
        if (ranFrom is not { } since) return;

        HasLostHeart = !CanAttack && Time.SinceStart > since + secondsToTurnTail;
        if (Time.SinceStart > since + secondsWithoutHeart) TakeHeart();
    }

    void DefendItself()
    {
        if (HasLostHeart && dino.HealthNotFull()) TakeHeart();
    }

    void TakeHeart()
    {
        Unhear(battleEntity.OnHealthChanged, DefendItself);
        CanAttack = true;
        HasLostHeart = false;
        ranFrom = null;
    }

    public void SetToInjured()
    {
        aiState = DinoAIState.Injured;
        injuredState.StartState();
    }

    public void SetToEating()
    {
        aiState = DinoAIState.Eating;
        eatingState.StartEatingImmediately();
    }

    public void Graze()
    {
        aiState = DinoAIState.Eating;
        eatingState.Graze();
    }

    public void EatFrom(EatableFood foodSource)
    {
        aiState = DinoAIState.Eating;
        eatingState.EatFrom(foodSource);
    }

    public void StartAlert()
    {
        aiState = DinoAIState.Alerted;
        alertedState.StartState();
    }

    public void StartMovingToPoint(Vector3 destination)
    {
        Enabled = true;
        aiState = DinoAIState.MovingToPoint;
        movingToPointState.StartMovingToPoint(destination);
    }

    /// <summary>Runs the last action exactly once, when the dinosaur arrives or when the time is up.</summary>
    public void MoveToPointThenDoAction(Vector3 goalPosition, Action? actionOnUpdate, Action? actionAtEnd, float timeLimit, float minDistanceToTrigger)
    {
        StartMovingToPoint(goalPosition);
        Start(Movement.CheckDestinationReachedOrTimeUp(Object, goalPosition, actionOnUpdate, actionAtEnd, minDistanceToTrigger, timeLimit));
    }

    public void StartFollowingPlayer(SceneObject playerTransform, bool oneTimeFollow)
    {
        Enabled = true;
        aiState = DinoAIState.FollowingPlayer;
        followingPlayerState.isOneTimeFollow = oneTimeFollow;
        followingPlayerState.playerToFollow = playerTransform;
        followingPlayerState.StartState();
    }

    public void StartFleeing(Rider rider)
    {
        aiState = DinoAIState.Fleeing;
        fleeState.Initialize(rider);
    }

    public void StartMonitoring(Rider rider)
    {
        if (!battleEntity.IsNPC) return;

        aiState = DinoAIState.MonitorState;
        monitorTargetState.Initialize(rider);
        customPatrolBehaviour?.PlayerSpotted();
        RaisePlayerSpotted(rider);
    }

    public void StartGoBackToSpawnState(Rider rider)
    {
        aiState = DinoAIState.ReturnToSpawnState;
        returnToSpawnState.StartMovingToPoint(spawnPos, rider);
    }

    /// <summary>Also stops a dinosaur whose AI has not started yet, because it may be mounted as soon as it is created.</summary>
    public void DisableDinoAI()
    {
        Enabled = false;
        if (!initialised) return;

        StandStill();
        aiState = DinoAIState.Patrolling;
        navMeshAgent.ResetPathIfEnabled();
        navMeshAgent.Enabled = false;
    }

    /// <summary>Lets a wild dinosaur, but not the player's own, attack him when it takes damage and has no target.</summary>
    internal void FightBack()
    {
        if (CanAttack && !IsUnannounced && tamedState == TamedState.Wild && battleEntity.IsNPC && !battleEntity.IsDead && Game.LocalRider is { } rider)
            StartAttacking(rider, false);
    }

    void LookOut(bool looksOut)
    {
        angleBasedDetection?.Enabled = looksOut;
        alertableBySound?.Enabled = looksOut;
        alertableBySound?.soundListener?.Enabled = looksOut;
    }

    void PrepareToWalk()
    {
        InitialiseIfNeeded();
        navMeshAgent.Enabled = true;
        navMeshAgent.ResetPathIfEnabled();
    }

    void CreateStates()
    {
        patrollingState = new(this, animator, navMeshAgent);
        aggressiveState = new(this, animator, navMeshAgent);
        attackingState = new(this, animator, navMeshAgent);
        injuredState = new(this, animator, navMeshAgent);
        eatingState = new(this, animator, navMeshAgent);
        movingToPointState = new(this, animator, navMeshAgent);
        followingPlayerState = new(this, animator, navMeshAgent);
        alertedState = new(this, animator, navMeshAgent, startRotatingAlertnessPercent);
        fleeState = new(this, animator, navMeshAgent);
        monitorTargetState = new(this, animator, navMeshAgent);
        returnToSpawnState = new(this, animator, navMeshAgent);
    }

    DinoAiState StateFor(DinoAIState value) => value switch
    {
        DinoAIState.Patrolling => patrollingState,
        DinoAIState.Aggressive => aggressiveState,
        DinoAIState.Attacking => attackingState,
        DinoAIState.Injured => injuredState,
        DinoAIState.Eating => eatingState,
        DinoAIState.MovingToPoint => movingToPointState,
        DinoAIState.FollowingPlayer => followingPlayerState,
        DinoAIState.Alerted => alertedState,
        DinoAIState.Fleeing => fleeState,
        DinoAIState.MonitorState => monitorTargetState,
        DinoAIState.ReturnToSpawnState => returnToSpawnState,
        _ => throw new InvalidOperationException("State not handled"),
    };
}
