using System.Collections.Frozen;
using System.IO.Compression;
using System.Security.Cryptography;

namespace PexloGames;

/// <summary>An archive of content files. It holds data only: nothing in it is ever run, and nothing of it lands outside its own folder.</summary>
public static class Bundle
{
    public const long MostBytes = 256 << 20;

    const int mostFiles = 20_000;

    static readonly FrozenSet<string> endings = FrozenSet.Create(StringComparer.Ordinal, ".json", ".glb", ".terrain", ".png", ".wav", ".qoa");

    public static string HashOf(Stream data) => Convert.ToHexStringLower(SHA256.HashData(data));

    /// <summary>The same files always make the same archive.</summary>
    public static void Pack(string contentFolder, IEnumerable<string> files, string archive)
    {
        using var zip = ZipFile.Open(archive, ZipArchiveMode.Create);
        foreach (string file in files.Order(StringComparer.Ordinal))
        {
            if (!IsAllowed(file)) throw new InvalidDataException($"'{file}' does not belong into a bundle");
            var entry = zip.CreateEntry(file, CompressionLevel.SmallestSize);
#pragma warning disable RS0030 // not the present time but always the same
            entry.LastWriteTime = new DateTime(2000, 1, 1);
#pragma warning restore RS0030
            using var from = File.OpenRead(Path.Combine(contentFolder, file));
            using var to = entry.Open();
            from.CopyTo(to);
        }
    }

    public static void Unpack(string archive, string folder)
    {
        using var zip = ZipFile.OpenRead(archive);
        if (zip.Entries.Count > mostFiles || zip.Entries.Sum(static entry => entry.Length) > 4 * MostBytes) throw new InvalidDataException("The bundle is too large");

        foreach (var entry in zip.Entries)
        {
            if (!IsAllowed(entry.FullName)) throw new InvalidDataException($"'{entry.FullName}' does not belong into a bundle");
            string target = Path.Combine(folder, entry.FullName);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            entry.ExtractToFile(target);
        }
    }

    /// <summary>A plain relative path to a kind of file that the game reads as data.</summary>
    static bool IsAllowed(string path) =>
        endings.Contains(Path.GetExtension(path)) && path.Split('/').All(static part => part.Trim('.', ' ') != "" && part.IndexOfAny(['\\', ':', '\0']) < 0);
}
