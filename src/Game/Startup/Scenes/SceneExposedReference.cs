namespace PexloGames;

/// <summary>Points at an object inside a scene that may not be loaded: the scene's table knows it by name.</summary>
[ContentRecord]
public class SceneExposedReference<T> where T : class, IMortal
{
    public string exposedReference = "";
    public string scenePath = "";

    /// <summary>Taken when the table does not know the name.</summary>
    public T? defaultValue;

    public bool IsSet => scenePath != "";

    /// <summary>Null while its scene is not loaded.</summary>
    public T? Resolve() => IsSet && ExposedReferenceManager.GetReferenceManagerForKey(scenePath) is { } table ? Resolve(table) : null;

    public T? Resolve(ExposedReferenceManager table)
    {
        var found = table.GetReferenceValue(exposedReference, out bool isValid);
        return isValid ? found as T ?? found?.Get<T>() : defaultValue.Alive();
    }
}

[ContentRecord]
public sealed class SceneTransformExposedRef : SceneExposedReference<SceneObject>;
