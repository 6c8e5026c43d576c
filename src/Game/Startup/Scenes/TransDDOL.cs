namespace PexloGames;

/// <summary>
/// Carries out every change of whole scenes and survives all of them. Most changes pass through the transition scene, where the game
/// connects while the loading screen covers the display.
/// </summary>
public sealed partial class TransDDOL : Component
{
    public const string OFFLINE_PREF_KEY = "KeepMainOffline";

    const float fullBarSeconds = 0.5f;

    static readonly PerGame<TransDDOL?> live = new(() => null);

    NetRoom? leftRoom;

    public static TransDDOL? Instance => live.Value.Alive();

    /// <summary>The scene that was active when the last load began.</summary>
    public Scene? CameFrom { get; private set; }

    /// <summary>The scene that follows the transition scene. Rooms are searched by its name.</summary>
    public string SceneToLoad { get; set; } = "";
    public bool OfflineScene { get; set; }

    /// <summary>True if the transition scene lets the player choose a room.</summary>
    public bool ShowRoomList { get; set; }

    /// <summary>True if the player has chosen to play offline.</summary>
    public bool PlayOfflinePref { get; private set; }

    /// <summary>True if the player has chosen to play offline, or still is in the riding tutorial.</summary>
    public bool PlaysAlone => PlayOfflinePref || !PreferencesUtility.ModeKeyMatches(PreferencesUtility.PrefMode.Game);
    public bool isLoading { get; private set; }

    /// <summary>True while errors are looked for: loads begin, but the scene does not change.</summary>
    public partial bool StaysHere { get; }

    public SceneLoad? loadSceneAsyncOperation { get; private set; }

    /// <summary>The room that the player left with the last load.</summary>
    public NetRoom? LeftRoom
    {
        get => leftRoom;
        set => (PreviousRoom, leftRoom) = (leftRoom, Net.OfflineMode ? null : value);
    }

    public NetRoom? PreviousRoom { get; private set; }

    public void LoadMainScene()
    {
        if (PlaysAlone) LoadMainSceneOffline();
        else GoHome(offline: false);
    }

    public void LoadMainSceneOffline() => GoHome(offline: true);

    public void LoadStartScene() => LoadThroughTrans(SceneNames.START_SCENE, offline: true);

    /// <summary>Opens the list of rooms for the area that the player is in, unless something else takes him to another one at that moment.</summary>
    public void ChooseRoomForScene(SceneReference currentScene)
    {
        if (SceneLoader.IsTravelling) return;
        if (PlayerSpawner.instance?.localPlayerJoyPawn is { } pawn) pawn.CanMove = false;
        LoadThroughTrans(currentScene.ScenePath, offline: false, showRoomList: true);
    }

    /// <summary>Loads a scene without the transition scene.</summary>
    public void LoadSceneDirect(string scene) => LoadScene(scene, scene, LoadMode.Single);

    public void LoadScene(string sceneToLoad, string sceneToChangeTo, LoadMode mode)
    {
        if (isLoading) return;

        LeftRoom = Net.Room;
        if (Net.InRoom) Net.LeaveRoom();
        CameFrom = Scenes.Active;
        if (!StaysHere)
        {
            SceneToLoad = sceneToLoad;
            Start(ChangeScene(sceneToChangeTo, mode));
        }
        isLoading = true;
    }

    /// <summary>Leaves the transition scene for <see cref="SceneToLoad"/>.</summary>
    public void LoadFromTrans() => LoadFromTrans(SceneToLoad);

    /// <summary>Leaves the transition scene after the player chose a room. The main scene then loads the area of that room.</summary>
    public void LoadSceneFromTrans() => LoadFromTrans(SceneNames.MAIN_SCENE);

    public void SwitchOfflinePreference()
    {
        PlayOfflinePref = !PlayOfflinePref;
        Preferences.Plain.SetBool(OFFLINE_PREF_KEY, PlayOfflinePref);
    }

    protected override void OnCreated()
    {
        if (!live.Claim(this))
        {
            Objects.Destroy(Object);
            return;
        }
        Scenes.KeepOverLoads(Object);
        ReadOfflinePref();
        Hear(Scenes.Loaded, OnSceneWasLoaded);
    }

    /// <summary>Reads the settings again, because the saves may have been deleted.</summary>
    void BeginAnew()
    {
        StopAll();
        ReadOfflinePref();
    }

    void ReadOfflinePref() => PlayOfflinePref = Preferences.Plain.GetBool(OFFLINE_PREF_KEY);

    /// <summary>Returns to the story. The player leaves a running match for good.</summary>
    void GoHome(bool offline)
    {
        if (isLoading) return;

        ModePreparation.To(RoomType.Normal);
        NetworkRoomInfo.SetRoomType(RoomType.Normal);
        LoadThroughTrans(SceneNames.MAIN_SCENE, offline);
    }

    void LoadThroughTrans(string scene, bool offline, bool showRoomList = false)
    {
        if (isLoading) return;
        (OfflineScene, ShowRoomList) = (offline, showRoomList);
        LoadScene(scene, SceneNames.TRANS_SCENE, LoadMode.Single);
    }

    void LoadFromTrans(string scene)
    {
        if (isLoading) return;
        Start(ChangeScene(scene, LoadMode.Single));
        isLoading = true;
    }

    IEnumerator<Wait> ChangeScene(string sceneName, LoadMode mode)
    {
        string stage = $"Loading {sceneName}.scene";
        if (sceneName == SceneNames.INIT_SCENE) RunningGame.Current.StartOver();
        var load = loadSceneAsyncOperation = Scenes.Load(sceneName, mode);
        load.AllowActivation = false;
        LoadingScreenController.Instance?.Cover();
        while (!load.IsDone)
        {
            LoadingScreenController.Instance?.SetProgression(stage, load.Progress, 1);
            if (load.HasFailed)
            {
                isLoading = false;
                yield break;
            }
            if (load.Progress == SceneLoad.Ready && !load.AllowActivation)
            {
                LoadingScreenController.Instance?.SetProgression(stage, 1, 1);
                yield return Wait.RealSeconds(fullBarSeconds);
                while (!GenericAssetLoader.initialised || LoadingScreenController.Instance is { HasCovered: false }) yield return Wait.NextFrame;
                load.AllowActivation = true;
            }
            yield return Wait.NextFrame;
        }
    }

    void OnSceneWasLoaded(Scene scene, LoadMode mode)
    {
        isLoading = false;
        if (scene.Path == SceneNames.INIT_SCENE) BeginAnew();
        if (Scenes.Active.Path != SceneNames.TRANS_SCENE) Net.IsPaused = false;
    }
}
