namespace PexloGames;

/// <summary>Finds among the content files what is asked for by the names of a bundle and of an asset in it.</summary>
static class BundledAssets
{
    const string assets = "assets/", scenes = "scenes", scenePath = "Assets/_SCENES/";

    /// <summary><c>assets/music/home</c> with <c>home</c> is the piece of music <c>music/home</c>, wherever it came from.</summary>
    public static T? Load<T>(string bundle, string asset) where T : class
    {
        string folder = bundle.StartsWith(assets, StringComparison.Ordinal) ? bundle[assets.Length..] : bundle;
        string path = folder.Contains('/') ? folder[..(folder.LastIndexOf('/') + 1)] + asset : asset;
        if (typeof(T) == typeof(AudioClip)) return AudioClip.At(path) as T;
        if (typeof(T) == typeof(Texture)) return Texture.At(path) as T;
        if (typeof(T) == typeof(Template)) return Assets.Template(path) as T;
        return RunningGame.Current.Setup.Content.Has(assets + path) ? Assets.Load<DataAsset>(path) as T : null; // not every area has a background of its own
    }

    /// <summary>The first scene in a bundle, by its path.</summary>
    public static string? SceneIn(string bundleFolder)
    {
        string folder = Path.Combine(bundleFolder, scenes);
        if (!Directory.Exists(folder)) return null;

        string? file = Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal).FirstOrDefault();
        return file is null ? null : scenePath + Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
    }
}
