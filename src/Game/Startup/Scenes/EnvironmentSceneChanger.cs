namespace PexloGames;

/// <summary>
/// Changes the area: unloads the old one, loads the new one, joins its room and places the player. The loading screen covers all of
/// it. Whatever goes wrong, the player ends up in some area.
/// </summary>
[Order(Created = -50)]
public sealed class EnvironmentSceneChanger : PexloNetBehaviour
{
    const int mostRoomNames = 3;
    const float secondsToNextTry = 5, mostSecondsToPaint = 60, mostSecondsToSeeOthers = 1;

    static readonly PerGame<EnvironmentSceneChanger?> live = new(() => null);
    static readonly PerGame<Action<SceneReference>?> newSceneLoaded = new(() => null);
    static readonly PerGame<Action<Scene>?> sceneUnloaded = new(() => null);
    static readonly PerGame<Action<SceneReference>?> sceneLoadedPreFadeIn = new(() => null);
    static readonly PerGame<Action?> loadingNewScene = new(() => null);

    public SceneReference mainScene = new(SceneNames.MAIN_SCENE);
    public SceneReference newBaseScene = new(SceneNames.BASE_SCENE);

    SceneReference previousScene = new();
    RoomType previousRoomType;
    bool isWaitingForRoom, hasTurnedBack;
    int refusedRoomNames;

    public static EnvironmentSceneChanger? instance => live.Value.Alive();

    /// <summary>Raised when the change is over and the player can move again.</summary>
    public static event Action<SceneReference>? NewSceneLoaded { add => newSceneLoaded.Value += value; remove => newSceneLoaded.Value -= value; }
    internal static void RaiseNewSceneLoaded(SceneReference scene) => newSceneLoaded.Value?.Invoke(scene);

    /// <summary>Raised just before the old area is unloaded.</summary>
    public static event Action<Scene>? OnSceneUnloaded { add => sceneUnloaded.Value += value; remove => sceneUnloaded.Value -= value; }

    /// <summary>Raised when the player stands in the new area, while the loading screen still covers it.</summary>
    public static event Action<SceneReference>? OnSceneLoadedPreFadeIn
    {
        add => sceneLoadedPreFadeIn.Value += value;
        remove => sceneLoadedPreFadeIn.Value -= value;
    }

    /// <summary>Raised when loading begins. <see cref="NetworkRoomInfo"/> still tells the mode of the old area.</summary>
    public static event Action? OnLoadingNewScene { add => loadingNewScene.Value += value; remove => loadingNewScene.Value -= value; }

    public SceneReference MainScene => mainScene;
    public SceneReference BaseScene => newBaseScene;

    /// <summary>The area that is loaded or being loaded; the main scene if there is none.</summary>
    public SceneReference ActiveScene { get; private set; } = new();

    /// <summary>The area whose room the player is in or joins.</summary>
    public SceneReference CurrentRoomScene
    {
        get;
        private set => field = RoomToJoin = value;
    } = new();

    /// <summary>The area for which the next room is looked for.</summary>
    public SceneReference RoomToJoin { get; set; } = new();

    /// <summary>The mode to be played in the new area.</summary>
    public RoomType RoomTypeCache { get; set; }

    /// <summary>The exits of the current area.</summary>
    public List<ChangeSceneCollider> ChangeSceneGates { get; } = [];

    /// <summary>
    /// Notes that the player is leaving for another area. Its room is joined only on arrival, or others would
    /// meet him in the old area under the new rules.
    /// </summary>
    public void SetOut(SceneReference scene, RoomType roomType) => (RoomToJoin, RoomTypeCache, IsOnTheWay) = (scene, roomType, true);

    /// <summary>Changes the area. Call <see cref="SceneLoader.PrepareAndLoadNewScene"/> instead, which covers the display first.</summary>
    public void ChangeToScene(SceneReference newScene, RoomType roomType)
    {
        if (newScene == MainScene)
        {
            Debug.LogError("Tried to load the main scene via LoadNewScene");
            return;
        }

        SceneLoader.loadingScene = true;
        RoomTypeCache = roomType;
        if (ActiveScene.TryGetScene() is { } old && ActiveScene != MainScene)
        {
            sceneUnloaded.Value?.Invoke(old);
            Scenes.BeginUnload(old).Completed += () => LoadNewScene(newScene);
        }
        else LoadNewScene(newScene);
    }

    /// <summary>True between leaving one area and arriving in the next.</summary>
    public bool IsOnTheWay { get; private set; }

    public bool PlayerIsInBaseScene() => CurrentRoomScene == BaseScene;

    public SceneObject? FindClosestGate()
    {
        if (PlayerSpawner.instance?.localPlayerJoyPawn is not { } pawn) return null;
        return ChangeSceneGates.Where(gate => gate.IsAlive).MinBy(gate => Vector3.DistanceSquared(gate.Object.Position, pawn.Object.Position))?.Object;
    }

    public void UpdateActiveScene()
    {
        if (ActiveScene.TryGetScene() is { } scene) Scenes.Active = scene;
    }

    protected override void OnCreated()
    {
        if (!live.Claim(this))
        {
            Objects.Destroy(Object);
            return;
        }
        base.OnCreated();
        SceneLoader.loadingScene = false;
        CurrentRoomScene = ActiveScene = MainScene;
        Net.JoinsLobby = true;
    }

    protected override void OnStarted() => ExposedReferenceManager.SetInstanceToUse(MainScene.ScenePath);

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        LoadingScreenController.Instance?.RemoveFadeOutCallback(OnNewSceneFadeOutFinished);
    }

    // Loading the area

    void LoadNewScene(SceneReference newScene)
    {
        loadingNewScene.Value?.Invoke();
        if (SoundManager.Instance is { } sound)
        {
            sound.PlayTravel();
            sound.muteAllSfx = true;
        }
        (previousScene, previousRoomType) = (ActiveScene, NetworkRoomInfo.RoomType);
        ActiveScene = newScene;
        NetworkRoomInfo.SetRoomType(RoomTypeCache);

        if (BundleOf(newScene) is { } bundle && GenericAssetLoader.Instance is { } loader && loader.Offers(bundle)) loader.LoadSceneAssetAsync(bundle, Load);
        else Load(newScene.ScenePath);
    }

    void Load(string? scenePath)
    {
        if (!IsAlive) return;
        if (scenePath is null) TurnBack();
        else Start(LoadNewSceneCoroutine(scenePath));
    }

    IEnumerator<Wait> LoadNewSceneCoroutine(string scenePath)
    {
        var load = Scenes.Load(scenePath, LoadMode.Additive);
        while (!load.IsDone && !load.HasFailed)
        {
            LoadingScreenController.Instance?.SetProgression($"Loading {scenePath}.scene", load.Progress >= SceneLoad.Ready ? 1 : load.Progress, 1);
            yield return Wait.NextFrame;
        }
        if (load.HasFailed)
        {
            TurnBack();
            yield break;
        }

        JoinNetRoomForScene(ActiveScene, RoomTypeCache);
        if (BundleOf(previousScene) is { } oldBundle && previousScene != ActiveScene) GenericAssetLoader.Instance?.UnloadBundle(oldBundle, false, false);
    }

    /// <summary>
    /// The new area cannot be loaded: the player returns to the old one or to the base. If that fails too, he waits and the game tries
    /// again.
    /// </summary>
    void TurnBack()
    {
        var closed = ActiveScene;
        Debug.LogWarning("Could not load " + closed.ScenePath);
        hasTurnedBack = true;

        var (refuge, roomType) = previousScene != MainScene && previousScene != closed ? (previousScene, previousRoomType) : (BaseScene, RoomType.Normal);
        ModePreparation.To(roomType);
        (ActiveScene, RoomTypeCache) = (MainScene, roomType);
        if (refuge != closed)
        {
            LoadNewScene(refuge);
            return;
        }
        LoadingScreenController.Instance?.SetProgression("Could not load the area. Trying again", 0, 1);
        After(Wait.RealSeconds(secondsToNextTry), () => LoadNewScene(refuge));
    }

    static string? BundleOf(SceneReference scene) => SceneNames.sceneBundleNameLookup.GetValueOrDefault(scene.ScenePath);

    // Joining its room

    void JoinNetRoomForScene(SceneReference newScene, RoomType roomType)
    {
        CurrentRoomScene = newScene;
        (RoomTypeCache, refusedRoomNames) = (roomType, 0);
        (isWaitingForRoom, IsOnTheWay) = (true, false);

        if (Net.InRoom) TakeRoom();
        else if (Net.IsConnected) OnConnectedToMaster();
        else OnDisconnected();
    }

    /// <summary>Places the player if his room fits the area. Otherwise he leaves the room, and the lobby's callback joins the right one.</summary>
    void TakeRoom()
    {
        if (!Net.OfflineMode && !RoomProperties.RoomPropertiesMatch(Net.Room!))
        {
            Net.LeaveRoom();
            return;
        }
        isWaitingForRoom = false;
        int dinoID = Rider.lastMountedDinoID; // read it first: placing the player may change it
        MovePlayerToNewScene();
        BringLastMountedDino(dinoID);
    }

    SceneNetProperties RoomProperties => new(RoomToJoin, RoomTypeCache);

    /// <summary>
    /// Joins a room for the area. No room is needed before there is an area or while the main scene is being left; offline there
    /// always is one.
    /// </summary>
    void JoinRandomRoom()
    {
        if (IsOnTheWay || TransDDOL.Instance is { isLoading: true }) return;
        if (RoomToJoin != MainScene || Net.OfflineMode) Net.JoinRandomRoom(RoomProperties.RoomProperties, SceneNetProperties.MAX_PLAYERS_PER_ROOM);
    }

    void CreateRoomWithFullName(string name)
    {
        var properties = RoomProperties;
        Debug.Log($"Creating room: {name}, {properties.RoomProperties[SceneNetProperties.SCENE_KEY]}, {properties.RoomProperties[SceneNetProperties.ROOMTYPE_KEY]}");
        Net.CreateRoom(name, properties.GetRoomOptions());
    }

    protected override void OnConnectedToMaster()
    {
        if (Net.InLobby || Net.OfflineMode) JoinRandomRoom();
    }

    protected override void OnJoinedLobby()
    {
        if (DisconnectHandler.instance is { rejoinSavedRoom: true } returning)
        {
            returning.RejoinRoom();
            return;
        }
        Debug.Log($"OnJoinedLobby, joining random room: {RoomToJoin.SceneName}, {RoomTypeCache}");
        DisconnectHandler.instance?.ResetJoinRandom();
        JoinRandomRoom();
    }

    protected override void OnRandomJoinFailed(short code, string reason) => CreateRoomWithFullName(RoomNameUtility.GetRandomRoomName());

    /// <summary>If the name was taken, tries another one. If the service allows no more rooms, the player goes on offline.</summary>
    protected override void OnCreateRoomFailed(short code, string reason)
    {
        if (++refusedRoomNames < mostRoomNames) CreateRoomWithFullName(RoomNameUtility.GetRandomRoomName());
        else Net.OfflineMode = true;
    }

    protected override void OnJoinedRoom()
    {
        if (isWaitingForRoom) TakeRoom();
    }

    protected override void OnLeftRoom()
    {
        if (Net.OfflineMode) JoinRandomRoom();
    }

    protected override void OnDisconnected() => Net.Connect(NetConnector.GAME_VERSION);

    // Placing the player

    void MovePlayerToNewScene()
    {
        UpdateActiveScene();
        UseReferencesOf(CurrentRoomScene);
        MainSceneUIManager.Instance?.ChangeView(ViewNames.Follow);
        Start(PlacePlayer());
    }

    void UseReferencesOf(SceneReference scene)
    {
        if (ExposedReferenceManager.GetReferenceManagerForKey(scene.ScenePath) is null)
        {
            Debug.LogError($"Exposed reference manager for scene {scene.ScenePath} is null, using base scene's reference manager.");
            scene = MainScene;
        }
        ExposedReferenceManager.SetInstanceToUse(scene.ScenePath);
    }

    IEnumerator<Wait> PlacePlayer()
    {
        while (NetworkRoomInfo.IsTeamPvPRoom && TeamPvPManager.Instance is not { localPlayersTeam: not TeamNumber.none }) yield return Wait.NextFrame;
        for (double since = Time.RealSinceStart; !Terrain.IsPainted && Time.RealSinceStart < since + mostSecondsToPaint;) yield return Wait.NextFrame;
        for (double since = Time.RealSinceStart; Objects.All<Rider>().Count() < Net.Players.Count && Time.RealSinceStart < since + mostSecondsToSeeOthers;)
            yield return Wait.NextFrame;

        try
        {
            PlayerSpawner.instance?.MovePlayerToSceneSpawnPoint(false);
            sceneLoadedPreFadeIn.Value?.Invoke(CurrentRoomScene);
        }
        finally // always, or after an error the player would stay behind the loading screen
        {
            LetSee();
        }
    }

    void LetSee()
    {
        if (LoadingScreenController.Instance is not { } screen)
        {
            OnNewSceneFadeOutFinished();
            return;
        }
        screen.RemoveFadeOutCallback(OnNewSceneFadeOutFinished);
        screen.AddFadeOutCallback(OnNewSceneFadeOutFinished);
        screen.FadeOut();
    }

    void OnNewSceneFadeOutFinished()
    {
        if (PlayerSpawner.instance?.localPlayerJoyPawn is { } pawn) pawn.CanMove = true;
        if (SoundManager.Instance is { } sound) sound.muteAllSfx = false;
        if (hasTurnedBack) UIFramework.Instance?.ShowNews("The way there is closed. Please try again later.");
        hasTurnedBack = false;
        try
        {
            RaiseNewSceneLoaded(CurrentRoomScene);
        }
        finally
        {
            SceneLoader.loadingScene = false;
        }
    }

    /// <summary>Brings the dinosaur that the player rode last. In a match he gets another one if there is none.</summary>
    static void BringLastMountedDino(int dinoID)
    {
        if (dinoID == -1 && NetworkRoomInfo.IsPvPRoom && HabitatManager.Instance?.GetAllInhabitants() is [var first, ..]) dinoID = first.FacilityEntityID;
        if (Game.LocalRider is not { MountedDino: null } rider || HabitatManager.Instance?.GetInhabitant(dinoID) is not { } dino) return;
        if (NetworkRoomInfo.IsStoryRoom && !dino.IsSaddled) return; // the player can be such a dinosaur only in a match

        HabitatManager.Instance.MoveOutOfHabitat(dinoID, rider, progressQuest: NetworkRoomInfo.IsStoryRoom, playAsWild: !NetworkRoomInfo.IsStoryRoom);
    }
}
