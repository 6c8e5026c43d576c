using System.Security.Cryptography;
using System.Text;

/// <summary>
/// Makes one kind of thing from its descriptions, and only when these or the code have changed since the last time.
/// It is named after its folders: content/source/NAME and tools/Modeller/NAME. It may use what another one has made before it,
/// and tools that lie in further folders.
/// </summary>
sealed record Maker(string Name, Action<string, string> Make, string? Uses = null, string[]? Tools = null)
{
    /// <summary>Whoever waits sees that it goes on.</summary>
    static readonly TimeSpan secondsPerDot = TimeSpan.FromSeconds(5);

    /// <summary>Both folders are full paths; the maker reads below the first and writes below the second.</summary>
    public void MakeIfChanged(string root)
    {
        string source = Path.Combine(root, "content/source", Name.ToLowerInvariant()), made = Path.Combine(root, "content/made");
        string stampFile = Path.Combine(made, "stamps", Name), stamp = Stamp(root, source, Path.Combine(root, "tools/Modeller"));
        if (File.Exists(stampFile) && File.ReadAllText(stampFile) == stamp) return;

        Console.Write($"  {Name} ");
        using (new Timer(static _ => Console.Write('.'), null, secondsPerDot, secondsPerDot)) Make(source, made);
        Console.WriteLine(" done");
        Directory.CreateDirectory(Path.GetDirectoryName(stampFile)!);
        File.WriteAllText(stampFile, stamp);
    }

    string Stamp(string root, string source, string code)
    {
        var all = new StringBuilder();
        var tools = (Tools ?? []).SelectMany(folder => Files(Path.Combine(root, folder)));
        foreach (string file in Files(source).Concat(Files(code, SearchOption.TopDirectoryOnly)).Concat(Files(Path.Combine(code, "Shared")))
            .Concat(Files(Path.Combine(code, Name))).Concat(tools))
            all.Append(Path.GetRelativePath(root, file)).AppendLine(Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(file))));
        if (Uses != null) all.AppendLine(File.ReadAllText(Path.Combine(root, "content/made/stamps", Uses)));
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(all.ToString())));
    }

    static IEnumerable<string> Files(string folder, SearchOption depth = SearchOption.AllDirectories) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, "*", depth).Where(file => !file.EndsWith(".csproj")).Order(StringComparer.Ordinal) : [];
}
