namespace PexloGames;

/// <summary>A sneak mission: a way from a start to an end, guarded by dinosaurs on patrol. A player who is seen begins again.</summary>
public sealed partial class SneakSection : Component
{
    const float highestFlight = 1;

    /// <summary>Seconds for which the dinosaurs may hear somebody run or ride by before one of them looks at him.</summary>
    const float secondsToBeHeard = 1;

    /// <summary>
    /// The share of their sight that the dinosaurs keep each time the player is seen, and the least. They walk as before, so that whoever goes on at
    /// once meets them at the same place again, until they miss him.
    /// </summary>
    const float keptSight = 0.85f, leastSight = 0.5f;

    public PlayerDestination startPos = null!, endPos = null!;

    /// <summary>One patrol route for each dinosaur.</summary>
    public List<CustomPatrolPointList> dinoPatrolPointsList = [];

    /// <summary>Herds that would disturb the mission. They are removed for its duration.</summary>
    public DinoMob[] dinoMobsToDisable = [];

    /// <summary>True if the dinosaurs stand still until the player has passed the start.</summary>
    public bool dinosRemainIdleUntilStart;

    /// <summary>How long a dinosaur may turn towards the player it has seen, in seconds, and how exactly it has to face him, in degrees.</summary>
    public float turningCoroutineTimeoutSeconds = 5, turningAngleEpsilon = 5;

    /// <summary>Who has sneaked this far begins here again. Nothing marks the place.</summary>
    public PlayerDestination? halfWay;

    readonly List<Dino> dinos = [];
    readonly List<(SneakQuestDinoData Data, int Route)> sneakDinoDatas = [];
    readonly List<PlayerDestination> currentDestinations = [];
    SneakQuest? currentQuest;
    bool alreadySpotted, hasSneaked;
    float heardFor, sight = 1;

    public Signal<Dino> OnDinoSpawned { get; } = new();

    /// <summary>True while the player is between start and end.</summary>
    public bool CurrentlySneaking { get; private set; }

    QuestController? questController { get => field.Alive(); set; }
    QuestObjectiveSpawner? spawner { get => field.Alive(); set; }

    /// <summary>Where a player who was seen returns to.</summary>
    PlayerDestination firstStartPos { get; set; } = null!;

    internal IReadOnlyList<PlayerDestination> Starts
    {
        get
        {
            IReadOnlyList<PlayerDestination> starts = [startPos];
            OfferMoreStarts(ref starts);
            return starts;
        }
    }

    IEnumerable<Dino> Guards => dinos.Where(static dino => dino is { IsAlive: true, IsCaptured: false });

    static bool IsPlayerSneaking => Game.LocalRider is { MountedDino: null, joyPawn.JoyMovementStyle: MovementStyle.SNEAKING };

    static bool IsPlayerBeaten => GameManager.Instance is { IsPlayerBeaten: true };

    public void SpawnDinosForSection(QuestObjectiveSpawner spawner, QuestController questController, SneakQuest quest,
        List<SneakQuestDinoData> sneakQuestDataList)
    {
        this.spawner = spawner;
        this.questController = questController;
        currentQuest = quest;
        foreach (var mob in dinoMobsToDisable) mob.ClearDinosAndDisable();
        DestroyDinosForSection();
        sneakDinoDatas.Clear();
        for (int i = 0; i < sneakQuestDataList.Count; i++)
            if (!sneakDinoDatas.Exists(known => known.Data == sneakQuestDataList[i])) sneakDinoDatas.Add((sneakQuestDataList[i], i));
        SpawnDinos();
        EnablePlayerDestination();
    }

    public void SpawnDinoForSection(SneakQuestDinoData data, int index)
    {
        if (index >= dinoPatrolPointsList.Count)
        {
            Debug.LogError($"You don't have a sneak patrol point list for sneak dino at index {index}!", this);
            return;
        }
        var start = dinoPatrolPointsList[index].customControlPointList[0].Object;
        if (spawner?.SpawnDinoForQuest(currentQuest!, start, data.DinoBreed, data.dinoLevel, data.EvolutionLevel) is not { } dino) return;

        LetRide(dino, data);
        dinos.Add(dino);
        dino.AI!.detectionDistanceSqrd *= sight * sight;
        dino.Object.Get<AngleBasedDetection>()?.detectionRangeSqrd = dino.AI.detectionDistanceSqrd;
        dino.AI.StartCustomPatrol(new SneakPatrolBehaviour(this, dino, index, remainIdleTillStart: dinosRemainIdleUntilStart && !CurrentlySneaking));
        OnDinoSpawned.Raise(dino);
    }

    public void DestroyDinosForSection()
    {
        foreach (var dino in dinos.ToArray()) dino.Alive()?.Dismiss();
        dinos.Clear();
    }

    public void StartDinosPatrolling()
    {
        foreach (var dino in dinos) dino.Alive()?.AI?.customPatrolBehaviour?.SetRemainIdle(false);
    }

    /// <summary>The places that the player can go to next: the end, or the possible starts.</summary>
    public List<PlayerDestination> GetCurrentDestination() => CurrentlySneaking ? [endPos] : [.. Starts];

    /// <summary>Makes the next destinations visible and active, and all others inactive.</summary>
    public void EnablePlayerDestination()
    {
        foreach (var old in currentDestinations) Disarm(old);
        currentDestinations.Clear();
        currentDestinations.AddRange(GetCurrentDestination());
        foreach (var next in currentDestinations)
        {
            Hear(next.DestinationReached, OnDestinationReached);
            next.Show(true);
        }
        questController?.RaiseUpdateQuestDestination();
    }

    /// <summary>Called when a dinosaur has seen the player. Has no effect before he has passed the start.</summary>
    public void SneakFailed(Dino dino)
    {
        if (currentQuest is null || !CurrentlySneaking || alreadySpotted || IsPlayerBeaten || Game.LocalRider is not { } rider) return;

        bool walksBack = false;
        LetWalkBack(ref walksBack);
        if (walksBack) return;

        alreadySpotted = true;
        rider.SetCanMove(false);
        Start(SpottedSequence.Play(dino, rider, EndSighting, ShowSpottedUI, turningAngleEpsilon, turningCoroutineTimeoutSeconds));
    }

    public void ShowSpottedUI() =>
        (questController as ProgressQuestController)?.ShowSneakMissionFailedPopup(PlayerSpawner.instance?.localPlayerJoyPawn?.isFlying == true);
    public void HideSpottedUI() => (questController as ProgressQuestController)?.HideSneakMissionFailedPopup();

    /// <summary>Puts the player back to the start and creates the dinosaurs again at the beginning of their routes.</summary>
    public void MovePlayerBackTofirstStartPosition()
    {
        PlayerSpawner.instance?.MovePlayerNear(firstStartPos.Object);
        heardFor = 0;
        DestroyDinosForSection();
        SpawnDinos();
    }

    protected override void OnCreated()
    {
        firstStartPos = Starts[0];
        foreach (var start in Starts)
        {
            Hear(start.DestinationReached, OnStartReached);
            start.Show(false);
        }
        endPos.Show(false);
        Hear(halfWay.Alive()?.DestinationReached, OnHalfWay);
        Hear(PlayerSpawner.instance?.OnPlayerSentToSpawnPoint, EndWithDefeat);
    }

    /// <summary>A fast mount would have passed them between two looks.</summary>
    protected override void Tick()
    {
        WarnWhoStandsUp();
        if (!CurrentlySneaking || alreadySpotted || IsPlayerSneaking || Game.LocalRider is not { } rider) return;
        if (Guards.FirstOrDefault(static guard => guard.AI?.alertableBySound?.TargetSoundMaker is not null) is not { } listener) return;

        heardFor += Time.Delta;
        if (heardFor > secondsToBeHeard) listener.AI!.StartMonitoring(rider);
    }

    /// <summary>Who was beaten on his way wakes far from here. Nobody may see him there, and he has to begin again.</summary>
    void EndWithDefeat()
    {
        if (!CurrentlySneaking) return;

        StopWatchingFlight();
        LeadToStart();
    }

    /// <summary>Who falls is carried home like anybody else, and whoever has overcome the one that saw him goes on.</summary>
    void EndSighting(SpottedSequence.Outcome outcome)
    {
        alreadySpotted = false;
        HideSpottedUI();
        Game.LocalRider?.SetCanMove(true);
        if (outcome != SpottedSequence.Outcome.Shown) return;

        sight = MathF.Max(leastSight, sight * keptSight);
        MovePlayerBackTofirstStartPosition();
        if (Game.LocalRider is { MountedDino: null } walker) walker.joyPawn.JoyMovementStyle = MovementStyle.SNEAKING;
        else RemindToSneak();
    }

    void LeadToStart()
    {
        CurrentlySneaking = false;
        EnablePlayerDestination();
    }

    void SpawnDinos()
    {
        foreach (var (data, route) in sneakDinoDatas) SpawnDinoForSection(data, route);
    }

    void Disarm(PlayerDestination destination)
    {
        Unhear(destination.DestinationReached, OnDestinationReached);
        destination.Show(false);
    }

    /// <summary>Destinations do not count in a fight, nor right after the player was seen. Their events repeat while he stays there.</summary>
    bool CanPass => !alreadySpotted && Game.LocalRider is not { IsAttacked: true };

    void OnDestinationReached(PlayerDestination destination)
    {
        if (!CanPass) return;

        Disarm(destination);
        if (CurrentlySneaking) Finish();
        else
        {
            (CurrentlySneaking, heardFor) = (true, 0);
            EnablePlayerDestination();
            if (dinosRemainIdleUntilStart) StartDinosPatrolling();
        }
    }

    void Finish()
    {
        StopWatchingFlight();
        var done = currentQuest;
        currentQuest = null;
        CurrentlySneaking = false;
        sight = 1;
        if (IsPlayerSneaking) Game.LocalRider!.joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        bool stay = false;
        LetStay(done, ref stay);
        if (!stay) DestroyDinosForSection();
        foreach (var mob in dinoMobsToDisable) mob.Enabled = true;
        if (done is not null) questController?.DestinationReached(done);
    }

    void OnStartReached(PlayerDestination start)
    {
        firstStartPos = start;
        if (currentQuest is null || !CanPass || PlayerSpawner.instance?.localPlayerJoyPawn is not { } pawn) return;

        StopWatchingFlight();
        Hear(pawn.OnFlyingAltitudeChanged, OnFlying);
        RemindToSneak();
        Tell.Player("Start sneaking... don't get spotted!");
    }

    void RemindToSneak() => Game.LocalRider?.StartSneakButtonPrompt(() => IsAlive && currentQuest is not null);

    /// <summary>Who was seen begins again sneaking. Whoever then presses the key, as he was told, would run, and not know why he is seen again.</summary>
    void WarnWhoStandsUp()
    {
        if (PlayerScreen.IsShowingView(ViewNames.Capture)) return; // who tames stands, and hears it afterwards

        bool standsUp = hasSneaked && !IsPlayerSneaking;
        hasSneaked = IsPlayerSneaking;
        if (!standsUp || !CurrentlySneaking || alreadySpotted || Game.LocalRider is not { MountedDino: null } || IsPlayerBeaten) return;

        RemindToSneak();
        Tell.Player("Now you're standing up. Press {Sneak} to sneak", isDone: static () => IsPlayerSneaking);
    }

    void OnHalfWay(PlayerDestination place)
    {
        if (CurrentlySneaking && !alreadySpotted && IsPlayerSneaking) firstStartPos = place;
    }

    void StopWatchingFlight() => Unhear(PlayerSpawner.instance?.localPlayerJoyPawn?.OnFlyingAltitudeChanged, OnFlying);

    /// <summary>A player who flies is seen at any distance, or he could pass the mission above the dinosaurs.</summary>
    void OnFlying(float heightAboveGround)
    {
        if (heightAboveGround <= highestFlight || Game.LocalRider is not { } rider
            || Guards.MinBy(dino => Vector3.DistanceSquared(dino.Object.Position, rider.Object.Position))?.AI is not { } mind)
            return;

        mind.detectionDistanceSqrd = float.MaxValue;
        mind.StartMonitoring(rider);
    }

    partial void OfferMoreStarts(ref IReadOnlyList<PlayerDestination> starts);
    partial void LetRide(Dino dino, SneakQuestDinoData data);
    partial void LetWalkBack(ref bool walksBack);
    partial void LetStay(SneakQuest? done, ref bool stay);
}
