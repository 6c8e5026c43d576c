namespace PexloGames;

/// <summary>Fetches areas and music that did not come with the game.</summary>
[Unfinished("fetches nothing yet")]
public sealed class GenericAssetLoader : Component
{
    static readonly PerGame<GenericAssetLoader?> live = new(() => null);

    public bool enableAssetBundles;

    public static GenericAssetLoader? Instance => live.Value.Alive();
    public static bool initialised => true;

    /// <summary>Calls back in a later frame, with null when there is no such asset.</summary>
    public void LoadAssetAsync<T>(string assetBundleName, string assetName, Action<T?> callback) where T : class => After(Wait.NextFrame, () => callback(null));

    public void LoadSceneAssetAsync(string sceneBundleName, Action<string?> bundleLoaded) => After(Wait.NextFrame, () => bundleLoaded(null));
    public void UnloadBundle(string bundleName, bool unloadAllLoadedObjects, bool force) { }

    protected override void OnCreated() => live.Value = this;
}
