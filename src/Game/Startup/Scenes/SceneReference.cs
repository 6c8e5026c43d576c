namespace PexloGames;

/// <summary>Names a scene by its path, whether or not it is loaded: <c>Assets/_SCENES/Environment/Base</c>.</summary>
public sealed record SceneReference(string ScenePath = "") : IFromContent<SceneReference>
{
    static string IFromContent<SceneReference>.Wanted => "the path of a scene, such as 'Assets/_SCENES/Environment/Base'";

    /// <summary>The last part of the path. Rooms are found by it.</summary>
    public string SceneName => Path.GetFileNameWithoutExtension(ScenePath);

    /// <summary>The scene while it is loaded.</summary>
    public Scene? TryGetScene() => Scenes.ByPath(ScenePath);

    public SceneLoad LoadScene(LoadMode mode, bool isAsync = true) => isAsync ? Scenes.Load(ScenePath, mode) : Scenes.LoadNow(ScenePath, mode);

    static bool IFromContent<SceneReference>.TryRead(ContentNode node, out SceneReference value)
    {
        value = new SceneReference(node.Text);
        return node.Kind == ContentKind.Text;
    }
}
