namespace PexloGames;

/// <summary>A reference to an object in another scene, by the name in that scene's <see cref="ExposedReferenceManager"/>.</summary>
public class SceneExposedReference<T> where T : class, IMortal
{
    public string exposedReference = "";
    public string scenePath = "";

    /// <summary>Used if the table has no entry of that name.</summary>
    public T? defaultValue;

    public bool IsSet => scenePath != "";

    /// <summary>The object, or null while its scene is not loaded.</summary>
    public T? Resolve() => IsSet && ExposedReferenceManager.GetReferenceManagerForKey(scenePath) is { } table ? Resolve(table) : null;

    public T? Resolve(ExposedReferenceManager table)
    {
        var found = table.GetReferenceValue(exposedReference, out bool isValid);
        return isValid ? found as T ?? found?.Get<T>() : defaultValue.Alive();
    }
}

/// <summary>An object in another scene. Content writes it with the name of the area: <c>"Base/Giant oak"</c>.</summary>
public sealed class SceneTransformExposedRef : SceneExposedReference<SceneObject>, IFromContent<SceneTransformExposedRef>
{
    static string IFromContent<SceneTransformExposedRef>.Wanted => "a place with its area, such as 'Base/Giant oak'";

    static bool IFromContent<SceneTransformExposedRef>.TryRead(ContentNode node, out SceneTransformExposedRef value)
    {
        string[] parts = node.Text.Split('/', 2);
        value = new() { scenePath = SceneNames.PathOf(parts[0]) ?? "", exposedReference = parts[^1] };
        return value.IsSet && parts.Length == 2;
    }
}
