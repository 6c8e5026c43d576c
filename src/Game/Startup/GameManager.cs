namespace PexloGames;

/// <summary>
/// Puts the game together when the main scene starts: first the player, then whatever needs him, then play. Afterwards it sees to
/// what happens when the player or his dinosaur dies or gets into a fight.
/// </summary>
[Order(Created = -20, Started = -100)]
public sealed class GameManager : Component
{
    public const string GAME_VERSION_KEY = "GAME_VERSION";
    public const int CURRENT_GAME_VERSION = 1;

    const float fullHealth = 100000;

    static readonly PerGame<GameManager?> live = new(() => null);

    /// <summary>From the latest defeat, until he has taken it.</summary>
    Action? wayBack;

    /// <summary>He or his dinosaur has fallen, and he is not up again yet.</summary>
    public bool IsPlayerBeaten => wayBack is not null;

    public GameStateMachine gameStateMachine = null!;
    public ButtonDisabler combatButtonDisabler = null!;
    public SceneReference baseSceneReference = new(SceneNames.BASE_SCENE);

    /// <summary>Dinosaurs find their way as its agent does.</summary>
    public Template dinoPrefabNavMeshAgent = null!;
    public LayerMask pointSampleLayerMask;

    public event Action? QuestControllersInitialized;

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

    /// <summary>A fight closes its buttons and hides other players, unless a quest has hidden them.</summary>
    public bool CanToggleVisibilityOnCombatChange => NetPlayersManager.instance?.IsHidingFor(HidingReason.Quest) != true;
    public bool PlayerVisibilityToggle => NetPlayersManager.instance is not { IsHidingOtherPlayers: true };

    /// <summary>Hides the other players as a fight does, or brings them back.</summary>
    public void TogglePlayerVisibility(bool visible)
    {
        if (visible) NetPlayersManager.instance?.Show(HidingReason.Fight);
        else NetPlayersManager.instance?.Hide(HidingReason.Fight);
    }

    /// <summary>Whoever lies defeated in a match gets up before he goes home, and what a match has changed is as the story wants it.</summary>
    public void LeaveMatch()
    {
        cutsceneSequenceManager.CutShort();
        GoBack();
        NetPlayersManager.instance?.ShowAll();
    }

    public void RespawnPlayerInSameScene()
    {
        var spawner = PlayerSpawner.instance!;
        bool hasLostTeam = NetworkRoomInfo.IsTeamPvPRoom && TeamPvPManager.Instance is { localPlayersTeam: TeamNumber.none }; // his line broke meanwhile
        if (hasLostTeam) Start(spawner.MovePlayerToSceneSpawnPointWhenHasTeam(forceUseDefault: false));
        else spawner.SendPlayerToSpawnPoint();
        rider?.Revive();
    }

    /// <summary>Once, as soon as the player stands in an area, or earlier if somebody talks to him.</summary>
    public void InitialiseAppearance(SceneReference scene)
    {
        EnvironmentSceneChanger.OnSceneLoadedPreFadeIn -= InitialiseAppearance;
        if (rider?.Object.GetBelow<NetCharacterAppearance>(alsoInactive: true) is { } look) netCharacterAppearanceManager.Initialize(look);
    }

    /// <summary>His dinosaur is not with him, and he may not know why.</summary>
    public void SayWhereDinoIs() => Start(TellWhereDinoIs(fellOnFoot: false));

    public bool IsAppearanceInitialized() => netCharacterAppearanceManager.IsLocalCharacterAppearanceInitialized();

    [ByName] public void RespawnPlayer() => rider?.Revive();
    [ByName] public void SkipTutorial() => DevConsole.Instance?.SkipTutorial(0);

    public void HaveRiderFaceTarget(SceneObject target)
    {
        Start(Turn());

        IEnumerator<Wait> Turn()
        {
            while (target.IsAlive && rider is { } turning && !turning.baseModelRef.IsFacingTarget(target, 1))
            {
                turning.joyPawn.RotateTowardsTarget(target);
                yield return Wait.NextFrame;
            }
        }
    }

    protected override void OnCreated()
    {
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
    }

    protected override void OnStarted()
    {
        if (!Preferences.Protected.Has(GAME_VERSION_KEY)) Preferences.Protected.SetInt(GAME_VERSION_KEY, CURRENT_GAME_VERSION);
        facilityManager = new();
        NetPlayersManager.instance?.ShowAll(); // an earlier main scene may have ended in a fight

        var spawner = PlayerSpawner.instance!;
        rider = OfflineTestMode.IsOfflineTestMode && spawner.localPlayerRiderScript is { } tester ? tester : spawner.SpawnPlayer().Get<Rider>();
        rider!.OnPlayerKilled += HandlePlayerDeath;
        rider.OnPlayerDinoKilled += HandleDinoDeath;
        cutsceneSequenceManager.OnSequenceFinished += GoBackAfterFilm;
        survivalUI.OnPopUpHide += GoBack;
        EnvironmentSceneChanger.OnSceneLoadedPreFadeIn += InitialiseAppearance;

        habitatManager.Initialize(rider, facilityManager);
        penManager.Initialize(facilityManager);
        OversightModel.Instance.StoryQuestController.Initialise(rider);
        QuestControllersInitialized?.Invoke();
        joypawnInputController.SetTarget(spawner.localPlayerJoyPawn!);
        rider.SetActionUI(riderActionUI);
        rider.Initialize(joypawnInputController, mainViewNavigator, movestyleUI);
        mainViewNavigator.InitialiseNav(spawner.localPlayerJoyPawn!);
        targetOverlayAssigner.Initialize(rider);

        bool isNew = !PreferencesUtility.HasModeKey() || PreferencesUtility.ModeKeyMatches(PreferencesUtility.PrefMode.Story);
        gameStateMachine.GoToState(isNew ? GameStateName.StoryBoard : GameStateName.Normal);
        rider.OnInCombatChanged += HandleInCombat;
        SayWhereDinoIs(); // he left the game in the saddle, and begins on foot
    }

    protected override void OnDestroyed()
    {
        if (rider is { } gone)
        {
            gone.OnPlayerKilled -= HandlePlayerDeath;
            gone.OnPlayerDinoKilled -= HandleDinoDeath;
            gone.OnInCombatChanged -= HandleInCombat;
        }
        EnvironmentSceneChanger.OnSceneLoadedPreFadeIn -= InitialiseAppearance;
        if (cutsceneSequenceManager.IsAlive) cutsceneSequenceManager.OnSequenceFinished -= GoBackAfterFilm;
        if (survivalUI.IsAlive) survivalUI.OnPopUpHide -= GoBack;
    }

    T The<T>() where T : Component =>
        Object.Scene!.Roots.SelectMany(static root => root.GetAllBelow<T>(alsoInactive: true)).LastOrDefault()
        ?? throw new InvalidOperationException($"The main scene has no {typeof(T).Name}");

    void HandleInCombat(bool inCombat)
    {
        if (inCombat)
        {
            if (!CanToggleVisibilityOnCombatChange || !NetworkRoomInfo.IsStoryRoom) return;
            TogglePlayerVisibility(false);
            combatButtonDisabler.DisableButtons(static () => UIFramework.Instance?.ShowInfo("Can't do that in combat!"));
            return;
        }
        TogglePlayerVisibility(true);
        combatButtonDisabler.EnableButtons();
    }

    // A defeat: first the film, in survival then the results, and then the way back.

    /// <summary>His dinosaur may have fallen before him, in the same fight: then he goes home with it.</summary>
    void HandlePlayerDeath(Rider dead)
    {
        wayBack ??= () => LoadBaseAndSpawnRider(null);
        cutsceneSequenceManager.PerformDeathSequence(dead);
    }

    void HandleDinoDeath(Dino dino)
    {
        wayBack = NetworkRoomInfo.IsPvPRoom ? () => PvPRespawnPlayerAndDino(dino) : () => LoadBaseAndSpawnRider(dino);
        cutsceneSequenceManager.PerformDeathSequence(dino, doFadeOut: !NetworkRoomInfo.IsSurvivalRoom);
    }

    void GoBackAfterFilm()
    {
        if (!NetworkRoomInfo.IsSurvivalRoom) GoBack(); // there his results still show
    }

    /// <summary>Once for each defeat. Whoever leaves the match before that is over goes back at once.</summary>
    void GoBack()
    {
        var way = wayBack;
        wayBack = null;
        way?.Invoke();
    }

    /// <summary>In a match they go on where they are, with full health.</summary>
    void PvPRespawnPlayerAndDino(Dino fallen)
    {
        fallen.Alive()?.battleEntity.Alive()?.Revive(fullHealth);
        RespawnPlayerInSameScene();
    }

    /// <summary>In the story he wakes up at home, where his dinosaur sleeps it off.</summary>
    void LoadBaseAndSpawnRider(Dino? fallen)
    {
        Start(TellWhereDinoIs(fellOnFoot: fallen is null));
        if (EnvironmentSceneChanger.instance?.CurrentRoomScene == baseSceneReference) RespawnPlayerInSameScene();
        else
        {
            rider?.Revive();
            SceneLoader.PrepareAndLoadNewScene(baseSceneReference, RoomType.Normal);
        }
        if (fallen.Alive() is { } dino) habitatManager.ReturnToHabitat(dino);
    }

    /// <summary>As soon as the player sees where he is himself.</summary>
    static IEnumerator<Wait> TellWhereDinoIs(bool fellOnFoot)
    {
        yield return Wait.NextFrame;
        yield return Wait.Until(static () => MainSceneUIManager.IsPlayerFree);
        if (!StoryPlay.GoesOn || Game.LocalRider is not { MountedDino: null } || HabitatManager.Instance.InhabitantCount == 0) yield break;
        if (OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentUncompletedQuests() is [SneakQuest or BattleQuest { IsTold: true }, ..]) yield break; // there he goes on foot, or knows

        bool isOutside = Game.CurrentOutOfHabitatDino.Alive() is { Dead: false };
        UIFramework.Instance?.ShowInfo(!isOutside ? "Your dinosaur rests at home. Press R to fetch it"
            : fellOnFoot ? "On foot one blow is enough. Call your dinosaur with R"
            : "Call your dinosaur with R");
    }
}
