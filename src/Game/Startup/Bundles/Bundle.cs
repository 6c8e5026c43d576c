using System.Collections.Frozen;
using System.IO.Compression;
using System.Security.Cryptography;

namespace PexloGames;

/// <summary>Unpacks an archive of content files. It accepts data files only, runs none of them and writes nothing outside its folder.</summary>
public static class Bundle
{
    public const long MostBytes = 256 << 20;

    const int mostFiles = 20_000;

    static readonly FrozenSet<string> endings = FrozenSet.Create(StringComparer.Ordinal, ".json", ".glb", ".terrain", ".png", ".wav", ".qoa");

    public static string HashOf(Stream data) => Convert.ToHexStringLower(SHA256.HashData(data));

    public static void Unpack(string archive, string folder)
    {
        using var zip = ZipFile.OpenRead(archive);
        if (zip.Entries.Count > mostFiles || zip.Entries.Sum(static entry => entry.Length) > 4 * MostBytes)
            throw new InvalidDataException("The bundle is too large");

        foreach (var entry in zip.Entries)
        {
            if (!IsAllowed(entry.FullName)) throw new InvalidDataException($"'{entry.FullName}' does not belong into a bundle");
            string target = Path.Combine(folder, entry.FullName);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            entry.ExtractToFile(target);
            if (!ForeignMedia.IsWhole(target)) throw new InvalidDataException($"'{entry.FullName}' is damaged");
        }
    }

    /// <summary>True for a plain relative path to a type of file that the game reads as data.</summary>
    public static bool IsAllowed(string path) =>
        endings.Contains(Path.GetExtension(path)) && path.Split('/').All(static part => part.Trim('.', ' ') != "" && part.IndexOfAny(['\\', ':', '\0']) < 0);
}
