namespace Engine;

/// <summary>Finds words that nobody wants to read. Each source is a list in content/texts/refused.</summary>
[Unfinished("knows no words")]
public static class WordFilter
{
    /// <summary>"_global", "english" and so on. Small and capital letters are the same.</summary>
    public static bool FindsBadWord(string text, params IEnumerable<string> sources) => false;
}
