namespace Engine;

/// <summary>An object from a file that can be copied into the world. Each file is loaded once per game.</summary>
public sealed class Template : IFromContent<Template>
{
    readonly ContentNode file;
    List<string>? unset;

    public string Path { get; }
    public string Name => Path[(Path.LastIndexOf('/') + 1)..];

    /// <summary>The object that is copied. It is never active itself.</summary>
    public SceneObject Original => field ??= SceneBuilder.BuildTemplate(Path, file, out unset);

    static string IFromContent<Template>.Wanted => "the path of a template";

    internal Template(string path, ContentNode file) => (Path, this.file) = (path, file);

    public T? Get<T>() where T : class => Original.Get<T>();

    /// <summary>Creates a copy that is not active yet.</summary>
    internal SceneObject MakeCopy()
    {
        var copy = Copier.Copy(Original);
        foreach (var message in unset ?? []) Log.Error(message);
        unset = null;
        return copy;
    }

    static bool IFromContent<Template>.TryRead(ContentNode node, out Template value)
    {
        value = node.Kind == ContentKind.Text ? Assets.Template(node.Text)! : null!;
        return value is not null;
    }

    public override string ToString() => Path;
}
