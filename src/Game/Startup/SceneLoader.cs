namespace PexloGames;

/// <summary>The one way by which play moves to another area.</summary>
[Unfinished("loads nothing yet")]
public sealed class SceneLoader : Component
{
    static readonly PerGame<bool> isLoading = new(() => false);
    static readonly PerGame<Action<SceneReference>?> beginLoadScreen = new(() => null);

    public LoadMode mode = LoadMode.Additive;
    public SceneReference? activeScene;
    public SceneReference[] scenesToLoad = [];

    public static bool loadingScene => isLoading.Value;

    public static event Action<SceneReference>? OnBeginLoadScreen { add => beginLoadScreen.Value += value; remove => beginLoadScreen.Value -= value; }

    public static void PrepareAndLoadNewScene(SceneReference scene, RoomType roomType) { }
}
