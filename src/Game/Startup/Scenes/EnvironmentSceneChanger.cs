namespace PexloGames;

/// <summary>
/// Changes the area: unloads the old one, loads the new one, joins its room and places the player. The loading screen covers all of
/// it. Whatever goes wrong, the player ends up in some area.
/// </summary>
[Order(Created = -50)]
public sealed partial class EnvironmentSceneChanger : PexloNetBehaviour
{
    const float secondsToNextTry = 5;

    static readonly PerGame<EnvironmentSceneChanger?> live = new(() => null);
    static readonly PerGame<Signal<SceneReference>> newSceneLoaded = new(() => new());
    static readonly PerGame<Signal<Scene>> sceneUnloaded = new(() => new());
    static readonly PerGame<Signal<SceneReference>> sceneLoadedPreFadeIn = new(() => new());
    static readonly PerGame<Signal> loadingNewScene = new(() => new());

    public SceneReference mainScene = new(SceneNames.MAIN_SCENE);
    public SceneReference newBaseScene = new(SceneNames.BASE_SCENE);

    SceneReference previousScene = new();
    RoomType previousRoomType;
    bool hasTurnedBack;

    public static EnvironmentSceneChanger? instance => live.Value.Alive();

    /// <summary>Raised when the change is over and the player can move again.</summary>
    public static Signal<SceneReference> NewSceneLoaded => newSceneLoaded.Value;
    internal static void RaiseNewSceneLoaded(SceneReference scene) => newSceneLoaded.Value.Raise(scene);

    /// <summary>Raised just before the old area is unloaded.</summary>
    public static Signal<Scene> OnSceneUnloaded => sceneUnloaded.Value;

    /// <summary>Raised when the player stands in the new area, while the loading screen still covers it.</summary>
    public static Signal<SceneReference> OnSceneLoadedPreFadeIn => sceneLoadedPreFadeIn.Value;

    /// <summary>Raised when loading begins. <see cref="NetworkRoomInfo"/> still tells the mode of the old area.</summary>
    public static Signal OnLoadingNewScene => loadingNewScene.Value;

    public SceneReference MainScene => mainScene;
    public SceneReference BaseScene => newBaseScene;

    /// <summary>The area that is loaded or being loaded; the main scene if there is none.</summary>
    public SceneReference ActiveScene { get; private set; } = new();

    /// <summary>The mode to be played in the new area.</summary>
    public RoomType RoomTypeCache { get; set; }

    /// <summary>True between leaving one area and arriving in the next.</summary>
    public bool IsOnTheWay { get; private set; }

    /// <summary>The exits of the current area.</summary>
    public List<ChangeSceneCollider> ChangeSceneGates { get; } = [];

    /// <summary>
    /// Notes that the player is leaving for another area. Its room is joined only on arrival, or others would
    /// meet him in the old area under the new rules.
    /// </summary>
    public void SetOut(SceneReference scene, RoomType roomType)
    {
        RoomToJoin = scene;
        RoomTypeCache = roomType;
        IsOnTheWay = true;
    }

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
            sceneUnloaded.Value.Raise(old);
            Hear(Scenes.BeginUnload(old).Completed, () => LoadNewScene(newScene));
        }
        else LoadNewScene(newScene);
    }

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

    protected override void OnStarted()
    {
        ExposedReferenceManager.SetInstanceToUse(MainScene.ScenePath);
        NetConnector.TellWhyHere();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        LoadingScreenController.Instance?.RemoveFadeOutCallback(OnNewSceneFadeOutFinished);
    }

    void LoadNewScene(SceneReference newScene)
    {
        loadingNewScene.Value.Raise();
        if (SoundManager.Instance is { } sound)
        {
            sound.PlayTravel();
            sound.muteAllSfx = true;
        }
        previousRoomType = NetworkRoomInfo.RoomType;
        previousScene = ActiveScene;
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

        if (PlayerSpawner.instance?.localPlayerJoyPawn is { isFlying: true } flyer) flyer.ExitFlying(); // or the others there would see him land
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
        ActiveScene = MainScene;
        RoomTypeCache = roomType;
        if (refuge != closed)
        {
            LoadNewScene(refuge);
            return;
        }
        LoadingScreenController.Instance?.SetProgression("Could not load the area. Trying again", 0, 1);
        After(Wait.RealSeconds(secondsToNextTry), () => LoadNewScene(refuge));
    }

    static string? BundleOf(SceneReference scene) => SceneNames.sceneBundleNameLookup.GetValueOrDefault(scene.ScenePath);
}
