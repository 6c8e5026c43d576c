namespace PexloGames;

/// <summary>
/// Every journey to another area begins here: it prepares the mode, leaves the room and covers the display. As a component it loads a
/// fixed list of scenes.
/// </summary>
public sealed class SceneLoader : Component
{
    static readonly PerGame<bool> isLoading = new(() => false);
    static readonly PerGame<Action<SceneReference>?> beginLoadScreen = new(() => null);

    public LoadMode mode = LoadMode.Additive;
    public bool loadAsync;

    /// <summary>The scene of the list that becomes the active one.</summary>
    public SceneReference? activeScene;
    public SceneReference[] scenesToLoad = [];

    /// <summary>True while a change of areas is running. Further requests are ignored meanwhile.</summary>
    public static bool loadingScene { get => isLoading.Value; internal set => isLoading.Value = value; }

    public static event Action<SceneReference>? OnBeginLoadScreen { add => beginLoadScreen.Value += value; remove => beginLoadScreen.Value -= value; }

    public static void PrepareAndLoadNewScene(SceneReference scene, RoomType roomType)
    {
        if (loadingScene || EnvironmentSceneChanger.instance is not { } changer) return;
        if (scene == changer.MainScene)
        {
            Debug.LogError("The main scene is no area to go to");
            return;
        }

        loadingScene = true; // set at once, because preparing the journey may ask for another one
        Game.LocalRider?.mountingController.EndClimb(); // a player who was getting off travels without his dinosaur
        if (TransDDOL.Instance is { PlaysAlone: false }) DisconnectHandler.instance?.ComeBackOnline(); // the service may be reachable again
        changer.SetOut(scene, roomType);
        ModePreparation.To(roomType);
        if (Net.InRoom) Net.LeaveRoom();
        beginLoadScreen.Value?.Invoke(scene);
        if (LoadingScreenController.Instance is not { } screen)
        {
            changer.ChangeToScene(scene, roomType);
            return;
        }
        screen.AddFadeInCallback(() => changer.Alive()?.ChangeToScene(scene, roomType));
        screen.InitAsZoneLoad();
    }

    [ByName] public void SetNetworkRoomInfoRoomType(RoomType roomType) => NetworkRoomInfo.SetRoomType(roomType);

    protected override void OnCreated()
    {
        foreach (var scene in scenesToLoad)
        {
            Debug.Log("SceneLoader loading scene: " + scene.ScenePath);
            var load = scene.LoadScene(mode, loadAsync);
            if (scene == activeScene) load.Completed += _ => Scenes.Active = scene.TryGetScene()!;
        }
    }
}
