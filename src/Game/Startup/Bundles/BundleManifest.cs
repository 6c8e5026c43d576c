using System.Text.Json;

namespace PexloGames;

/// <summary>One bundle on a content server: an archive of content files, identified by its hash.</summary>
public sealed record BundleRecord(string Hash, long Size, string[] Dependencies)
{
    /// <summary>The length of a SHA-256 hash in hexadecimal digits.</summary>
    public const int HashLength = 64;

    internal bool IsSound =>
        Hash is { Length: HashLength } && Hash.All(char.IsAsciiHexDigitLower) && Size is > 0 and <= Bundle.MostBytes && Dependencies is not null;
}

/// <summary>The list of a content server's bundles by name.</summary>
public sealed class BundleManifest
{
    public const string FileName = "manifest.json";

    static JsonSerializerOptions Json => new(JsonSerializerDefaults.Web) { WriteIndented = true };

    public SortedDictionary<string, BundleRecord> Bundles { get; init; } = new(StringComparer.Ordinal);

    public string ToText() => JsonSerializer.Serialize(this, Json);

    /// <summary>Reads the list. One wrong entry makes the whole list fail.</summary>
    public static BundleManifest Parse(string text)
    {
        var manifest = JsonSerializer.Deserialize<BundleManifest>(text, Json) ?? throw new InvalidDataException("The list of bundles is empty");
        foreach (var (name, record) in manifest.Bundles)
            if (record is not { IsSound: true } || record.Dependencies.Any(other => !manifest.Bundles.ContainsKey(other)))
                throw new InvalidDataException($"The list of bundles says nothing sensible about '{name}'");
        return manifest;
    }

    /// <summary>The bundle and everything it depends on, without repeats, in the order in which they have to be loaded.</summary>
    public IReadOnlyList<string> WithDependencies(string name)
    {
        List<string> all = [];
        HashSet<string> met = [];
        Stack<(string Name, int Next)> open = new([(name, 0)]);
        while (open.TryPop(out var one))
        {
            if (!Bundles.TryGetValue(one.Name, out var record) || one.Next == 0 && !met.Add(one.Name)) continue;

            if (one.Next == record.Dependencies.Length) all.Add(one.Name);
            else
            {
                open.Push((one.Name, one.Next + 1));
                open.Push((record.Dependencies[one.Next], 0));
            }
        }
        return all;
    }
}
