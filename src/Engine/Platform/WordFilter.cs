namespace Engine;

/// <summary>
/// Finds offensive words. Each source is a list in content/texts/refused: <c>word</c> matches a whole word, <c>word*</c> its beginning,
/// <c>*word</c> its end and <c>*word*</c> any part of it. A single sign is found anywhere.
/// </summary>
public static class WordFilter
{
    /// <summary>Checks the lists "_global", "english" and so on. Upper and lower case are treated alike.</summary>
    public static bool FindsBadWord(string text, params IEnumerable<string> sources) =>
        sources.Any(source => WordList.Exists("refused/" + source) && WordList.At("refused/" + source).Any(entry => Find(text, entry).Length > 0));

    /// <summary>The text with a blank in place of whatever the source names.</summary>
    public static string Without(string text, string source)
    {
        foreach (string entry in WordList.At("refused/" + source))
            while (Find(text, entry) is { Length: > 0 } found) text = text.Remove(found.Start, found.Length).Insert(found.Start, " ");
        return text;
    }

    static (int Start, int Length) Find(string text, string entry)
    {
        bool isSign = entry.Length == 1;
        string word = isSign ? entry : entry.Trim('*');
        bool beginsAnywhere = isSign || entry.StartsWith('*'), endsAnywhere = isSign || entry.EndsWith('*');
        for (int at = -1; (at = text.IndexOf(word, at + 1, StringComparison.OrdinalIgnoreCase)) >= 0;)
        {
            int end = at + word.Length;
            if ((beginsAnywhere || at == 0 || !char.IsLetterOrDigit(text[at - 1])) && (endsAnywhere || end == text.Length || !char.IsLetterOrDigit(text[end])))
                return (at, word.Length);
        }
        return default;
    }
}
