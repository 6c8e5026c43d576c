namespace PexloGames;

/// <summary>Carries out every load of a whole scene, and lives through all of them.</summary>
[Unfinished("loads nothing yet")]
public sealed class TransDDOL : Component
{
    public const string OFFLINE_PREF_KEY = "KeepMainOffline";

    static readonly PerGame<TransDDOL?> live = new(() => null);

    public static TransDDOL? Instance => live.Value.Alive();

    public Scene? CameFrom { get; private set; }
    public string SceneToLoad { get; set; } = "";
    public bool OfflineScene { get; set; }
    public bool ShowRoomList { get; set; }
    public bool PlayOfflinePref { get; private set; }
    public bool isLoading { get; private set; }

    public void LoadMainScene() { }
    public void LoadMainSceneOffline() { }
    public void LoadStartScene() { }
    public void ChooseRoomForScene(SceneReference currentScene) { }
    public void LoadSceneDirect(string scene) { }
    public void LoadFromTrans() { }
    public void LoadSceneFromTrans() { }
    public void SwitchOfflinePreference() { }

    protected override void OnCreated() => live.Value = this;
}
