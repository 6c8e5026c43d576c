namespace PexloGames;

/// <summary>A scene by its path, such as <c>Assets/_SCENES/Environment/Base</c>. The scene need not be loaded.</summary>
public sealed partial record SceneReference(string ScenePath = "") : IFromContent<SceneReference>
{
    static string IFromContent<SceneReference>.Wanted => "the name of an area, such as 'Base'";

    /// <summary>The last part of the path. Rooms carry it as a property.</summary>
    public string SceneName => Path.GetFileNameWithoutExtension(ScenePath);

    /// <summary>The loaded scene, or null.</summary>
    public Scene? TryGetScene() => Scenes.ByPath(ScenePath);

    static bool IFromContent<SceneReference>.TryRead(ContentNode node, out SceneReference value)
    {
        value = new SceneReference(SceneNames.PathOf(node.Text) ?? "");
        return value.ScenePath != "";
    }
}
