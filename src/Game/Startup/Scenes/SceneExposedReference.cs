namespace PexloGames;

/// <summary>A reference to an object in another scene, by the name in that scene's <see cref="ExposedReferenceManager"/>.</summary>
[ContentRecord]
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

[ContentRecord]
public sealed class SceneTransformExposedRef : SceneExposedReference<SceneObject>;
