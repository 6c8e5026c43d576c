/*
 * Sorts the content into zip archives: one for land, one per scene and one per piece of music.
 * Write picks the files, and its local Add packs them through Pack, then records hash, size and
 * needs in the manifest. Equal bytes on each run depend on sorted paths and a fixed entry time.
 */
using System.IO.Compression;

namespace PexloGames;

/// <summary>Creates the bundles for a content server and their list. The same content always results in the same files.</summary>
public static class Bundler
{
    const string land = "assets/land", music = "made/music/";

    /// <summary>Writes <c>AssetBundles/14/…</c> below the server's folder. The list is written last, so that it never names a missing file.</summary>
    public static BundleManifest Write(string content, string server)
    {
        string folder = Path.Combine(server, "AssetBundles", GenericAssetLoader.BUNDLE_VERSION);
        // Ordinal order does not vary with culture or file system, and forward slashes let the
        // prefix tests below work on Windows too.
        string[] files = [.. Directory.EnumerateFiles(content, "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(content, file).Replace('\\', '/')).Order(StringComparer.Ordinal)];
        BundleManifest manifest = new();

        // Must come before the scenes, because Add keeps only those needs that the manifest
        // already holds.
        Add(land, files.Where(static file => file.StartsWith("made/land/")));
        foreach (var (scene, bundle) in SceneNames.sceneBundleNameLookup)
        {
            string area = new SceneReference(scene).SceneName;
            Add(bundle, files.Where(file => file == $"scenes/Environment/{area}.json" || file.StartsWith("made/areas/" + area)), land);
        }
        // For example, made/music/Dawn.ogg becomes the bundle assets/music/dawn.
        foreach (string piece in files.Where(static file => file.StartsWith(music)))
            Add("assets/music/" + Path.GetFileNameWithoutExtension(piece).ToLowerInvariant(), [piece]);

        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, BundleManifest.FileName), manifest.ToText());
        return manifest;

        void Add(string name, IEnumerable<string> packed, params string[] needs)
        {
            string archive = Path.Combine(folder, name);
            if (!packed.Any()) return;

            Directory.CreateDirectory(Path.GetDirectoryName(archive)!);
            // ZipArchiveMode.Create fails if the file exists. Delete accepts a missing file but
            // not a missing folder, so the folder comes first.
            File.Delete(archive);
            // Pack closes the archive before it returns; only then is the zip complete and fit to
            // be hashed.
            Pack(content, packed, archive);
            using var data = File.OpenRead(archive);
            manifest.Bundles[name] = new(Bundle.HashOf(data), data.Length, [.. needs.Where(manifest.Bundles.ContainsKey)]);
        }
    }

    static void Pack(string content, IEnumerable<string> files, string archive)
    {
        using var zip = ZipFile.Open(archive, ZipArchiveMode.Create);
        foreach (string file in files.Where(Bundle.IsAllowed))
        {
            var entry = zip.CreateEntry(file, CompressionLevel.Optimal);
#pragma warning disable RS0030 // not the present time but always the same
            // A changing time would change the hash. It has to be set before Open, after which the
            // entry refuses it.
            entry.LastWriteTime = new DateTime(2000, 1, 1);
#pragma warning restore RS0030
            using var from = File.OpenRead(Path.Combine(content, file));
            using var to = entry.Open();
            from.CopyTo(to);
        }
    }
}
