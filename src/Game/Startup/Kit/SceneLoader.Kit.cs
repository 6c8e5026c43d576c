namespace PexloGames;

/// <summary>As a component it loads a fixed list of scenes.</summary>
public sealed partial class SceneLoader : Component
{
    public LoadMode mode = LoadMode.Additive;
    public bool loadAsync;

    /// <summary>The scene of the list that becomes the active one.</summary>
    public SceneReference? activeScene;
    public SceneReference[] scenesToLoad = [];

    [ByName] public void SetNetworkRoomInfoRoomType(RoomType roomType) => NetworkRoomInfo.SetRoomType(roomType);

    protected override void OnCreated()
    {
        foreach (var scene in scenesToLoad)
        {
            Debug.Log("SceneLoader loading scene: " + scene.ScenePath);
            var load = scene.LoadScene(mode, loadAsync);
            if (scene == activeScene) load.Completed.Add(_ => Scenes.Active = scene.TryGetScene()!); // by then this object may have gone with its own scene
        }
    }
}
