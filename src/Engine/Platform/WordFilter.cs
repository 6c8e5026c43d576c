namespace Engine;

/// <summary>
/// Finds offensive words. Each source is a list in content/texts/refused: <c>word</c> matches a whole word, <c>word*</c> its beginning, and
/// <c>*word*</c> any part of it.
/// </summary>
public static class WordFilter
{
    /// <summary>Checks the lists "_global", "english" and so on. Upper and lower case are treated alike.</summary>
    public static bool FindsBadWord(string text, params IEnumerable<string> sources) =>
        sources.Any(source => WordList.Exists("refused/" + source) && WordList.At("refused/" + source).Any(word => Has(text, word)));

    static bool Has(string text, string entry)
    {
        string word = entry.Trim('*');
        bool beginsAnywhere = entry.StartsWith('*'), endsAnywhere = entry.EndsWith('*');
        for (int at = -1; (at = text.IndexOf(word, at + 1, StringComparison.OrdinalIgnoreCase)) >= 0;)
        {
            int end = at + word.Length;
            if ((beginsAnywhere || at == 0 || !char.IsLetterOrDigit(text[at - 1])) && (endsAnywhere || end == text.Length || !char.IsLetterOrDigit(text[end])))
                return true;
        }
        return false;
    }
}
