namespace PexloGames;

/// <summary>The one way by which play moves to another area: it changes the rules, leaves the room and covers the display. The component loads a fixed list of scenes.</summary>
public sealed class SceneLoader : Component
{
    static readonly PerGame<bool> isLoading = new(() => false);
    static readonly PerGame<Action<SceneReference>?> beginLoadScreen = new(() => null);

    public LoadMode mode = LoadMode.Additive;
    public bool loadAsync;

    /// <summary>Which of them becomes the active one.</summary>
    public SceneReference? activeScene;
    public SceneReference[] scenesToLoad = [];

    /// <summary>A change is under way. Others wait for nothing: they are dropped.</summary>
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

        loadingScene = true; // at once: what a journey ends may ask for one, too
        Game.LocalRider?.mountingController.EndClimb(); // who has got off travels without his dinosaur
        if (TransDDOL.Instance is { PlaysAlone: false }) DisconnectHandler.instance?.ComeBackOnline(); // a line that was lost once may be back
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
