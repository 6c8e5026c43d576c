namespace PexloGames;

/// <summary>Swaps the land that the player walks in: out with the old area, in with the new, into its room, and on to its spawn point.</summary>
[Unfinished("changes nothing yet"), Order(Created = -50)]
public sealed class EnvironmentSceneChanger : Component
{
    static readonly PerGame<EnvironmentSceneChanger?> live = new(() => null);
    static readonly PerGame<Action<SceneReference>?> newSceneLoaded = new(() => null);
    static readonly PerGame<Action<Scene>?> sceneUnloaded = new(() => null);
    static readonly PerGame<Action<SceneReference>?> sceneLoadedPreFadeIn = new(() => null);
    static readonly PerGame<Action?> loadingNewScene = new(() => null);

    public SceneReference mainScene = new(SceneNames.MAIN_SCENE);
    public SceneReference newBaseScene = new(SceneNames.BASE_SCENE);

    public static EnvironmentSceneChanger? instance => live.Value.Alive();

    /// <summary>The player may move again: the change is over.</summary>
    public static event Action<SceneReference>? NewSceneLoaded { add => newSceneLoaded.Value += value; remove => newSceneLoaded.Value -= value; }

    /// <summary>The old area is about to go.</summary>
    public static event Action<Scene>? OnSceneUnloaded { add => sceneUnloaded.Value += value; remove => sceneUnloaded.Value -= value; }

    /// <summary>The player stands in the new area, still behind the loading screen.</summary>
    public static event Action<SceneReference>? OnSceneLoadedPreFadeIn { add => sceneLoadedPreFadeIn.Value += value; remove => sceneLoadedPreFadeIn.Value -= value; }

    public static event Action? OnLoadingNewScene { add => loadingNewScene.Value += value; remove => loadingNewScene.Value -= value; }

    public SceneReference MainScene => mainScene;
    public SceneReference BaseScene => newBaseScene;
    public SceneReference ActiveScene { get; private set; } = new(SceneNames.MAIN_SCENE);
    public SceneReference CurrentRoomScene { get; private set; } = new(SceneNames.MAIN_SCENE);
    public SceneReference RoomToJoin { get; set; } = new(SceneNames.MAIN_SCENE);
    public List<ChangeSceneCollider> ChangeSceneGates { get; } = [];

    public void ChangeToScene(SceneReference newScene, RoomType roomType) { }
    public bool PlayerIsInBaseScene() => CurrentRoomScene == BaseScene;
    public SceneObject? FindClosestGate() => null;
    public void UpdateActiveScene() { }

    protected override void OnCreated() => live.Value = this;
}
