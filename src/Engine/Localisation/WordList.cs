namespace Engine;

/// <summary>Files with a word or phrase on each line, in content/texts. What follows a # on a line of its own is a note.</summary>
public static class WordList
{
    static readonly Shared<string, string[]> all = new(path => [.. File.ReadLines(path).Where(line => line != "" && !line.StartsWith("# "))]);

    public static IReadOnlyList<string> At(string path) => all[RunningGame.Current.Setup.Content.FullPath($"texts/{path}.txt")];

    public static bool Exists(string path) => File.Exists(RunningGame.Current.Setup.Content.FullPath($"texts/{path}.txt"));
}
