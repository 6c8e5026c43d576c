namespace PexloGames;

/// <summary>
/// Loads areas and music from the bundles of a content server. Scenes wait until the server's list is there. Without a server, all
/// content comes with the game.
/// </summary>
public sealed class GenericAssetLoader : Component
{
    public const string BUNDLE_VERSION = "14";

    const float secondsToRetry = 15, secondsBetweenTries = 1;
    const int mostTries = 2;

    static readonly PerGame<GenericAssetLoader?> live = new(() => null);
    static readonly PerGame<bool> isInitialised = new(() => false, lasting: true);

    public SceneObject errorMessageObject = null!;
    public Label errorMessageLabel = null!;

    readonly HashSet<string> bundlesLoading = [];
    readonly Dictionary<string, string> assetBundles = [];
    BundleStore? store;
    BundleManifest manifest = new();
    int totalBundles;

    public static GenericAssetLoader? Instance => live.Value.Alive();

    /// <summary>True when the list of bundles is loaded, or when there is no server.</summary>
    public static bool initialised => isInitialised.Value;

    public bool enableAssetBundles => Setup.Settings.Content != "";

    static GameSetup Setup => RunningGame.Current.Setup;

    public string GetUriString() => $"{Setup.Settings.Content.TrimEnd('/')}/{BUNDLE_VERSION}/";

    /// <summary>False for bundles that the server does not list: their content comes with the game.</summary>
    public bool Offers(string bundle) => manifest.Bundles.ContainsKey(bundle);

    /// <summary>Calls back with the path of the bundle's scene, or with null if the bundle could not be loaded.</summary>
    public void LoadSceneAssetAsync(string sceneBundleName, Action<string?> bundleLoaded)
    {
        var needed = Expect(sceneBundleName);
        LoadingScreenController.Instance?.SetProgression($"Downloading {sceneBundleName}.scene", totalBundles - bundlesLoading.Count, totalBundles);
        Get(needed, () => bundleLoaded(SceneIn(sceneBundleName)));
    }

    /// <summary>Calls back in a later frame, with null if there is no such asset.</summary>
    public void LoadAssetAsync<T>(string assetBundleName, string assetName, Action<T?> callback) where T : class
    {
        if (Offers(assetBundleName)) Get(Expect(assetBundleName), () => callback(BundledAssets.Load<T>(assetBundleName, assetName)));
        else After(Wait.NextFrame, () => callback(BundledAssets.Load<T>(assetBundleName, assetName)));
    }

    /// <summary>Removes the bundle's files from the content. Assets that were loaded from them stay.</summary>
    public void UnloadBundle(string bundleName, bool unloadAllLoadedObjects, bool force)
    {
        if (assetBundles.Remove(bundleName, out string? folder) && !assetBundles.ContainsValue(folder)) Setup.Content.Remove(folder);
    }

    public void ShowErrorMessage(string message)
    {
        errorMessageLabel.text = message;
        errorMessageObject.ActiveSelf = true;
    }

    protected override void OnCreated()
    {
        if (!live.Claim(this))
        {
            Objects.Destroy(this);
            return;
        }
        Scenes.KeepOverLoads(Object);
    }

    protected override void OnStarted()
    {
        Hear(App.MemoryRanLow, OnLowMemory);
        if (enableAssetBundles) Initialise();
        else isInitialised.Value = true;
    }

    protected override void OnDestroyed() => store?.Dispose();

    void OnLowMemory()
    {
        Debug.LogWarning("Low memory warning received, unloading unused assets");
        Assets.FreeUnused();
    }

    // The server's list

    void Initialise()
    {
        LoadingScreenController.Instance?.SetProgression("Loading asset manifest", 0, 1);
        store?.Dispose();
        var asked = store = new BundleStore(GetUriString(), Path.Combine(Setup.Saves ?? Path.Combine(Path.GetTempPath(), GameStart.Title), "bundles"));
        Background.Run(asked.FetchManifest, OnManifest, OnNoManifest);
    }

    void OnManifest(BundleManifest fetched)
    {
        manifest = fetched;
        LoadingScreenController.Instance?.SetProgression("Loaded asset manifest", 0, 1);
        isInitialised.Value = true;
        Background.Run(() => store!.ClearOthers(fetched).ToList(), static cleared =>
        {
            foreach (var (hash, isCleared) in cleared)
                if (isCleared) Debug.Log("cleared " + hash);
                else Debug.LogWarning("failed to clear " + hash);
        }, static failure => Debug.LogWarning(failure.Message));
    }

    void OnNoManifest(Exception failure)
    {
        Debug.LogWarning("Failed to load manifest from server: " + failure.Message);
        if (store!.LastResponseCode is 403 or 404)
        {
            ShowErrorMessage("Failed to contact Pexlo servers. Please ensure your game is updated.");
            Debug.LogWarning("Asset bundle couldn't be downloaded. HTTP response code: " + store.LastResponseCode);
            return;
        }
        ShowErrorMessage("Failed to contact Pexlo servers. Reattempting initialisation.");
        After(Wait.RealSeconds(secondsToRetry), () =>
        {
            errorMessageObject.ActiveSelf = false;
            Initialise();
        });
    }

    // Downloads

    IReadOnlyList<string> Expect(string bundle)
    {
        var needed = manifest.WithDependencies(bundle);
        bundlesLoading.UnionWith(needed);
        totalBundles = bundlesLoading.Count;
        return needed;
    }

    /// <summary>Downloads the bundles one after the other and then calls back, even if some of them failed.</summary>
    void Get(IReadOnlyList<string> names, Action done, int next = 0, int tries = 1)
    {
        if (!IsAlive) return;
        if (next == names.Count)
        {
            After(Wait.NextFrame, done);
            return;
        }

        string name = names[next];
        var record = manifest.Bundles[name];
        Background.Run(() => store!.Fetch(name, record), folder =>
        {
            Open(name, folder);
            Get(names, done, next + 1);
        }, failure =>
        {
            Debug.LogWarning($"Bundle {name}: {failure.Message}");
            if (tries < mostTries)
            {
                After(Wait.RealSeconds(secondsBetweenTries), () => Get(names, done, next, tries + 1));
                return;
            }
            bundlesLoading.Remove(name);
            Get(names, done, names.Count);
        });
    }

    void Open(string name, string folder)
    {
        bundlesLoading.Remove(name);
        if (assetBundles.TryAdd(name, folder)) Setup.Content.Add(folder);
        Debug.Log($"Dependancy loaded {name} Bundles remaining: {bundlesLoading.Count}");
        LoadingScreenController.Instance?.SetProgression("Loaded " + name, totalBundles - bundlesLoading.Count, totalBundles);
    }

    string? SceneIn(string bundle)
    {
        string? path = assetBundles.TryGetValue(bundle, out string? folder) ? BundledAssets.SceneIn(folder) : null;
        Debug.Log("Streamed scene bundle: " + (path is not null));
        return path;
    }
}
