namespace PexloGames;

/// <summary>Translates the names of a bundle and an asset into the path of a content file.</summary>
static class BundledAssets
{
    const string assets = "assets/", scenes = "scenes", scenePath = "Assets/_SCENES/";

    /// <summary>
    /// Asset <c>home</c> of bundle <c>assets/music/home</c> is the content file <c>music/home</c>, whether it was downloaded or came
    /// with the game.
    /// </summary>
    public static T? Load<T>(string bundle, string asset) where T : class
    {
        string folder = bundle.StartsWith(assets, StringComparison.Ordinal) ? bundle[assets.Length..] : bundle;
        string path = folder.Contains('/') ? folder[..(folder.LastIndexOf('/') + 1)] + asset : asset;
        if (typeof(T) == typeof(AudioClip)) return AudioClip.At(path) as T;
        if (typeof(T) == typeof(Texture)) return Texture.At(path) as T;
        if (typeof(T) == typeof(Template)) return Assets.Template(path) as T;
        // Null without an error: not every area has background music.
        return RunningGame.Current.Setup.Content.Has(assets + path) ? Assets.Load<DataAsset>(path) as T : null;
    }

    /// <summary>The path of the first scene in a bundle.</summary>
    public static string? SceneIn(string bundleFolder)
    {
        string folder = Path.Combine(bundleFolder, scenes);
        if (!Directory.Exists(folder)) return null;

        string? file = Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories).Order(StringComparer.Ordinal).FirstOrDefault();
        return file is null ? null : scenePath + Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
    }
}
