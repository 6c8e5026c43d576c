namespace Engine;

/// <summary>
/// Finds words that nobody wants to read. Each source is a list in content/texts/refused: <c>word</c> stands alone, <c>word*</c>
/// begins a word, <c>*word*</c> may be anywhere.
/// </summary>
public static class WordFilter
{
    /// <summary>"_global", "english" and so on. Small and capital letters are the same.</summary>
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
