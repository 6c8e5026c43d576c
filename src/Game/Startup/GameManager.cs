namespace PexloGames;

/// <summary>
/// Sets the game up when the main scene starts: first the player, then all that needs him. Later it handles fights and defeats of the
/// player and his dinosaur.
/// </summary>
[Order(Created = -20, Started = -100)]
public sealed partial class GameManager : Component
{
    public const string GAME_VERSION_KEY = "GAME_VERSION";
    public const int CURRENT_GAME_VERSION = 1;

    const float fullHealth = 100000, secondsToWakeUp = 2;

    static readonly PerGame<GameManager?> live = new(() => null);

    /// <summary>What happens after the film of a defeat. Null while the player is not defeated.</summary>
    Action? wayBack;
    Routine? wakingUp;

    /// <summary>True from the defeat of the player or his dinosaur until he is up again.</summary>
    public bool IsPlayerBeaten => IsPlayerDown || wakingUp is { HasEnded: false };

    /// <summary>True while he still has to be brought back, even if he has got another dinosaur meanwhile.</summary>
    public bool IsPlayerDown => wayBack is not null;

    public GameStateMachine gameStateMachine = null!;

    /// <summary>The ways to pages that have to wait until the first lesson in fighting is over.</summary>
    public ButtonDisabler combatButtonDisabler = null!;
    public SceneReference baseSceneReference = new(SceneNames.BASE_SCENE);

    /// <summary>Decides on what ground dinosaurs can walk: their paths are searched for this agent.</summary>
    public Template dinoPrefabNavMeshAgent = null!;
    public LayerMask pointSampleLayerMask;

    public Signal QuestControllersInitialized { get; } = new();

    public static GameManager? Instance => live.Value.Alive();

    // The main scene has one of each.
    public CutsceneSequenceManager cutsceneSequenceManager { get; private set; } = null!;
    public HabitatManager habitatManager { get; private set; } = null!;
    public PenManager penManager { get; private set; } = null!;
    public ActionUI riderActionUI { get; private set; } = null!;
    public JoypawnInputController joypawnInputController { get; private set; } = null!;
    public MainViewNavigator mainViewNavigator { get; private set; } = null!;
    public MovestyleUI movestyleUI { get; private set; } = null!;
    public NetCharacterAppearanceManager netCharacterAppearanceManager { get; private set; } = null!;
    public TargetOverlayAssigner targetOverlayAssigner { get; private set; } = null!;
    public PostSurvivalUI survivalUI { get; private set; } = null!;

    public Rider? rider { get => field.Alive(); private set; }
    public DefaultFacilityManager facilityManager { get; private set; } = null!;
    public NavmeshPointSampleStrategy dinoNavmeshPointSampleStrategy { get; private set; } = null!;
    public CanTargetDinoStrategy DinoTargetStrategy { get; private set; } = null!;

    /// <summary>False while a quest hides the other players. Then a fight changes neither the buttons nor who is visible.</summary>
    public bool CanToggleVisibilityOnCombatChange => NetPlayersManager.instance?.IsHidingFor(HidingReason.Quest) != true;

    /// <summary>Hides the other players because of a fight, or shows them again.</summary>
    public void TogglePlayerVisibility(bool visible)
    {
        if (visible) NetPlayersManager.instance?.Show(HidingReason.Fight);
        else NetPlayersManager.instance?.Hide(HidingReason.Fight);
    }

    /// <summary>Ends a match for the player. If he lies defeated he gets up first, and everything that the match changed is set back for the story.</summary>
    public void LeaveMatch()
    {
        cutsceneSequenceManager.CutShort();
        GoBack();
        NetPlayersManager.instance?.ShowAll();
    }

    public void RespawnPlayerInSameScene()
    {
        var spawner = PlayerSpawner.instance!;
        if (NetworkRoomInfo.IsTeamPvPRoom && TeamPvPManager.Instance is { localPlayersTeam: TeamNumber.none } match) // his connection broke
        {
            match.LosePlace();
            Start(spawner.MovePlayerToSceneSpawnPointWhenHasTeam(forceUseDefault: false));
        }
        else spawner.SendPlayerToSpawnPoint();
        rider?.Revive();
    }

    /// <summary>For talks and films that show the player before he has arrived.</summary>
    public void LoadAppearance()
    {
        if (!IsAppearanceInitialized() && EnvironmentSceneChanger.instance is { } areas) InitialiseAppearance(areas.MainScene);
    }

    /// <summary>Loads the player's look once, when he first stands in an area or when somebody needs it earlier.</summary>
    public void InitialiseAppearance(SceneReference scene)
    {
        Unhear(EnvironmentSceneChanger.OnSceneLoadedPreFadeIn, InitialiseAppearance);
        if (rider?.Look is { } look) netCharacterAppearanceManager.Initialize(look);
    }

    /// <summary>Tells the player where his dinosaur is if it is not with him.</summary>
    public void SayWhereDinoIs() => TellWhereDinoIs(isBeaten: false, fellOnFoot: false);

    public bool IsAppearanceInitialized() => netCharacterAppearanceManager.IsLocalCharacterAppearanceInitialized();

    protected override void OnCreated()
    {
        TimeScaleUtility.ResumeForGone();
        Component[] all = [.. Object.Scene!.Roots.SelectMany(static root => root.GetAllBelow<Component>(alsoInactive: true))];
        cutsceneSequenceManager = The<CutsceneSequenceManager>();
        habitatManager = The<HabitatManager>();
        penManager = The<PenManager>();
        riderActionUI = The<ActionUI>();
        joypawnInputController = The<JoypawnInputController>();
        mainViewNavigator = The<MainViewNavigator>();
        movestyleUI = The<MovestyleUI>();
        netCharacterAppearanceManager = The<NetCharacterAppearanceManager>();
        targetOverlayAssigner = The<TargetOverlayAssigner>();
        survivalUI = The<PostSurvivalUI>();

        dinoNavmeshPointSampleStrategy = new(NavMeshAgentExtensions.CreateQueryFilter(dinoPrefabNavMeshAgent.Get<NavAgent>()!), pointSampleLayerMask);
        live.Value = this;
        DinoTargetStrategy = new();

        T The<T>() where T : Component => all.OfType<T>().LastOrDefault() ?? throw new InvalidOperationException($"The main scene has no {typeof(T).Name}");
    }

    protected override void OnStarted()
    {
        if (!Preferences.Protected.Has(GAME_VERSION_KEY)) Preferences.Protected.SetInt(GAME_VERSION_KEY, CURRENT_GAME_VERSION);
        facilityManager = new();
        NetPlayersManager.instance?.ShowAll(); // the main scene may have been left in a fight

        var spawner = PlayerSpawner.instance!;
        rider = spawner.localPlayerRiderScript ?? spawner.SpawnPlayer().Get<Rider>();
        Hear(rider!.OnPlayerKilled, HandlePlayerDeath);
        Hear(rider.OnPlayerDinoKilled, HandleDinoDeath);
        Hear(cutsceneSequenceManager.OnSequenceFinished, GoBackAfterFilm);
        Hear(survivalUI.OnPopUpHide, GoBackAfterResults);
        Hear(EnvironmentSceneChanger.OnSceneLoadedPreFadeIn, InitialiseAppearance);

        habitatManager.Initialize(rider, facilityManager);
        penManager.Initialize(facilityManager);
        OversightModel.Instance.StoryQuestController.Initialise(rider);
        QuestControllersInitialized.Raise();
        joypawnInputController.SetTarget(spawner.localPlayerJoyPawn!);
        rider.SetActionUI(riderActionUI);
        rider.Initialize(joypawnInputController, mainViewNavigator, movestyleUI);
        mainViewNavigator.InitialiseNav(spawner.localPlayerJoyPawn!);
        targetOverlayAssigner.Initialize(rider);

        bool isNew = !PreferencesUtility.HasModeKey() || PreferencesUtility.ModeKeyMatches(PreferencesUtility.PrefMode.Story);
        gameStateMachine.GoToState(isNew ? GameStateName.StoryBoard : GameStateName.Normal);
        Hear(rider.OnInCombatChanged, HandleInCombat);
        SayWhereDinoIs(); // he may have closed the game in the saddle, and now he begins on foot
    }

    void HandleInCombat(bool inCombat)
    {
        if (!inCombat || CanToggleVisibilityOnCombatChange && NetworkRoomInfo.IsStoryRoom) TogglePlayerVisibility(!inCombat);
    }

    // Defeats: the film plays first, in survival the results follow, and then <see cref="wayBack"/> runs.

    /// <summary>If his dinosaur fell in the same fight, its way back stays: it brings both home.</summary>
    void HandlePlayerDeath(Rider dead)
    {
        wayBack ??= () => LoadBaseAndSpawnRider(null);
        cutsceneSequenceManager.PerformDeathSequence(dead);
    }

    void HandleDinoDeath(Dino dino)
    {
        bool goesOnHere = NetworkRoomInfo.IsTeamPvPRoom || NetworkRoomInfo.IsSurvivalRoom;
        wayBack = goesOnHere ? () => PvPRespawnPlayerAndDino(dino) : () => LoadBaseAndSpawnRider(dino);
        cutsceneSequenceManager.PerformDeathSequence(dino, doFadeOut: !NetworkRoomInfo.IsSurvivalRoom);
    }

    /// <summary>In survival the results still show, and closing them goes on. Whoever falls while he sets out from there sees none.</summary>
    void GoBackAfterFilm()
    {
        if (!NetworkRoomInfo.IsSurvivalRoom || SceneLoader.loadingScene) GoBack();
    }

    void GoBackAfterResults()
    {
        GoBack();
        cutsceneSequenceManager.CutShort(); // if they were closed before its end
    }

    /// <summary>Runs <see cref="wayBack"/> once. A player who leaves the match during the film gets here early.</summary>
    void GoBack()
    {
        var way = wayBack;
        wayBack = null;
        if (way is not null) wakingUp = After(Wait.Seconds(secondsToWakeUp), static () => { });
        way?.Invoke();
    }

    /// <summary>After a defeat in a match: player and dinosaur go on in the same area with full health.</summary>
    void PvPRespawnPlayerAndDino(Dino fallen)
    {
        fallen.Alive()?.battleEntity.Alive()?.Revive(fullHealth);
        RespawnPlayerInSameScene();
    }

    /// <summary>After a defeat in the story or against a single opponent: the player wakes up at home, and his dinosaur rests in its habitat.</summary>
    void LoadBaseAndSpawnRider(Dino? fallen)
    {
        TellWhereDinoIs(isBeaten: true, fellOnFoot: fallen is null);
        if (Game.IsPlayerAtHome && NetworkRoomInfo.IsStoryRoom) RespawnPlayerInSameScene();
        else
        {
            rider?.Revive();
            SceneLoader.PrepareAndLoadNewScene(baseSceneReference, RoomType.Normal);
        }
        if (fallen.Alive() is { } dino) habitatManager.ReturnToHabitat(dino);
    }

    void TellWhereDinoIs(bool isBeaten, bool fellOnFoot) =>
        After(Wait.NextFrame, () => this.SayInTurn(Importance.News, static () => PlayerScreen.IsPlayerFree, () => WriteWhereDinoIs(isBeaten, fellOnFoot)));

    static void WriteWhereDinoIs(bool isBeaten, bool fellOnFoot)
    {
        if (!StoryPlay.GoesOn || Game.LocalRider is not { MountedDino: null } || HabitatManager.Instance.InhabitantCount == 0) return;
        // There he goes on foot, knows, or is taught.
        var quests = OversightModel.Instance.StoryQuestController.QuestsModel;
        if (quests?.GetCurrentUncompletedQuests() is [SneakQuest or RideDinoQuest or BattleQuest { IsTold: true }, ..]) return;

        bool isHurtAtHome = OwnMount.Place == MountIs.AtHome && HabitatManager.Instance.NextOut is { HealthAsPercent: < 1 };
        string news = fellOnFoot ? OwnMount.WarningOnFoot
            : !isBeaten || !Game.IsPlayerAtHome || !isHurtAtHome ? OwnMount.WayToSaddle
            : quests?.PresentQuest?.PlaceElsewhere is null ? "You were beaten and carried home. Press {Mount}, heal your dinosaur, and ride it"
            : "You were beaten and carried home. Press {Mount}, heal and ride your dinosaur, and click on your task to travel back";
        Tell.News(news, isStillNew: static () => Game.LocalRider is { MountedDino: null });
    }
}
