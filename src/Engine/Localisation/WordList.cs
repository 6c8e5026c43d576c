namespace Engine;

/// <summary>Reads lists from content/texts with one word or phrase per line. A line that starts with # is a comment.</summary>
public static class WordList
{
    static readonly Shared<string, string[]> all = new(path => [.. File.ReadLines(path).Where(line => line != "" && !line.StartsWith("# "))]);

    static readonly Shared<string, bool> existing = new(File.Exists);

    public static IReadOnlyList<string> At(string path) => all[RunningGame.Current.Setup.Content.FullPath($"texts/{path}.txt")];

    public static bool Exists(string path) => existing[RunningGame.Current.Setup.Content.FullPath($"texts/{path}.txt")];
}
