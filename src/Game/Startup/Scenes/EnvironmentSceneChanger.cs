namespace PexloGames;

/// <summary>
/// Swaps the land that the player walks in: out with the old area, in with the new, into its room, and on to its spawn point.
/// The loading screen covers all of it. Whatever goes wrong, the player ends up in some area and sees it.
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

    /// <summary>The player may move again: the change is over.</summary>
    public static event Action<SceneReference>? NewSceneLoaded { add => newSceneLoaded.Value += value; remove => newSceneLoaded.Value -= value; }
    internal static void RaiseNewSceneLoaded(SceneReference scene) => newSceneLoaded.Value?.Invoke(scene);

    /// <summary>The old area is about to go.</summary>
    public static event Action<Scene>? OnSceneUnloaded { add => sceneUnloaded.Value += value; remove => sceneUnloaded.Value -= value; }

    /// <summary>The player stands in the new area, still behind the loading screen.</summary>
    public static event Action<SceneReference>? OnSceneLoadedPreFadeIn { add => sceneLoadedPreFadeIn.Value += value; remove => sceneLoadedPreFadeIn.Value -= value; }

    /// <summary>What is played is still that of the old area.</summary>
    public static event Action? OnLoadingNewScene { add => loadingNewScene.Value += value; remove => loadingNewScene.Value -= value; }

    public SceneReference MainScene => mainScene;
    public SceneReference BaseScene => newBaseScene;

    /// <summary>The area that is there or coming; the main scene while there is none.</summary>
    public SceneReference ActiveScene { get; private set; } = new();

    /// <summary>The area whose room the player is in or joins.</summary>
    public SceneReference CurrentRoomScene
    {
        get;
        private set => field = RoomToJoin = value;
    } = new();

    /// <summary>The area for which the next room is looked for.</summary>
    public SceneReference RoomToJoin { get; set; } = new();

    /// <summary>What is played in the area of the present change.</summary>
    public RoomType RoomTypeCache { get; set; }

    /// <summary>The ways out of the present area.</summary>
    public List<ChangeSceneCollider> ChangeSceneGates { get; } = [];

    /// <summary>The player leaves. He joins the next room when he is there: others would meet him in the old area, and by its rules.</summary>
    public void SetOut(SceneReference scene, RoomType roomType) => (RoomToJoin, RoomTypeCache, IsOnTheWay) = (scene, roomType, true);

    /// <summary>Play moves through <see cref="SceneLoader.PrepareAndLoadNewScene"/>, which covers the display first.</summary>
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

    /// <summary>He is leaving an area, and not yet in the next one.</summary>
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

    // Loading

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

    /// <summary>There is no way to the new area: the player goes back to where he came from, or home. When that is closed too, he waits and tries again.</summary>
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

    // The room

    void JoinNetRoomForScene(SceneReference newScene, RoomType roomType)
    {
        CurrentRoomScene = newScene;
        (RoomTypeCache, refusedRoomNames) = (roomType, 0);
        (isWaitingForRoom, IsOnTheWay) = (true, false);

        if (Net.InRoom) TakeRoom();
        else if (Net.IsConnected) OnConnectedToMaster();
        else OnDisconnected();
    }

    /// <summary>Places the player if the room he is in is the right one. Otherwise he leaves it, and the lobby sends him on.</summary>
    void TakeRoom()
    {
        if (!Net.OfflineMode && !RoomProperties.RoomPropertiesMatch(Net.Room!))
        {
            Net.LeaveRoom();
            return;
        }
        isWaitingForRoom = false;
        int dinoID = Rider.lastMountedDinoID; // the arrival may bring another one
        MovePlayerToNewScene();
        BringLastMountedDino(dinoID);
    }

    SceneNetProperties RoomProperties => new(RoomToJoin, RoomTypeCache);

    /// <summary>Before there is an area, or on the way out of this scene, no room is wanted; alone the player always has one.</summary>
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

    /// <summary>The name was taken, or the service has rooms enough: then the player goes on alone.</summary>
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

    // The player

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
        for (double since = Time.RealSinceStart; Objects.All<Rider>().Count() < Net.Players.Count && Time.RealSinceStart < since + mostSecondsToSeeOthers;) yield return Wait.NextFrame;

        try
        {
            PlayerSpawner.instance?.MovePlayerToSceneSpawnPoint(false);
            sceneLoadedPreFadeIn.Value?.Invoke(CurrentRoomScene);
        }
        finally // whatever went wrong: the player must not stay behind the loading screen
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

    /// <summary>The dinosaur that the player rode last comes along. To a match, another one does if there is none.</summary>
    static void BringLastMountedDino(int dinoID)
    {
        if (dinoID == -1 && NetworkRoomInfo.IsPvPRoom && HabitatManager.Instance?.GetAllInhabitants() is [var first, ..]) dinoID = first.FacilityEntityID;
        if (Game.LocalRider is not { MountedDino: null } rider || HabitatManager.Instance?.GetInhabitant(dinoID) is not { } dino) return;
        if (NetworkRoomInfo.IsStoryRoom && !dino.IsSaddled) return; // he was it in a match

        HabitatManager.Instance.MoveOutOfHabitat(dinoID, rider, progressQuest: NetworkRoomInfo.IsStoryRoom, playAsWild: !NetworkRoomInfo.IsStoryRoom);
    }
}
