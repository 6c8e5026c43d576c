namespace Engine;

/// <summary>
/// A list of words and phrases in content/texts. <c>word</c> matches a whole word, <c>word*</c> its beginning, <c>*word</c> its end and
/// <c>*word*</c> any part of it. In phrases, <c>one/other</c> is either word, <c>…</c> up to four words, and <c>.</c> the end of the sentence, or
/// its beginning. <c>send ~ photo</c> is both in any order, with up to four words in between: "send me a photo", "a photo you can send".
/// <c>YOU = you u ya</c> names several words for the phrases below it, <c>… = so really</c> those that may stand anywhere in between, and
/// <c>. = promise</c> those that begin something new, so that the sentence before them has ended: "our secret, promise?"
/// Phrases are found without their accents too: "hohle" for "höhle". What holds other signs, such as <c>*.com*</c>, is found as it is written.
/// </summary>
sealed class WordFilter
{
    public const string Gap = "…", End = ".", AnyOrder = "~";

    static readonly Shared<IReadOnlyList<string>, WordFilter> all = new(static lines => new(lines));

    readonly List<string> signs = [];
    readonly Dictionary<char, List<WordPhrase>> byFirstLetter = [];

    WordFilter(IReadOnlyList<string> lines)
    {
        Dictionary<string, string[]> groups = [];
        HashSet<string> fillers = [], closers = [];
        foreach (string line in lines)
        {
            if (line.Split(" = ") is [Gap, var between]) fillers.UnionWith(WordPhrase.WithAndWithoutAccents(between.Split(' ')));
            else if (line.Split(" = ") is [End, var after]) closers.UnionWith(WordPhrase.WithAndWithoutAccents(after.Split(' ')));
            else if (line.Split(" = ") is [var name, var words]) groups[name] = words.Split(' ');
            else if (HasSigns(line)) signs.Add(line);
            else
                foreach (string order in OrdersOf(line)) Add(new(order, groups, fillers, closers));
        }
    }

    public static WordFilter At(string list) => all[WordList.At(list)];

    /// <summary>The place of the first phrase among these words, or null.</summary>
    public Range? Find(List<WrittenWord> words, int from = 0)
    {
        for (int at = from; at < words.Count; at++)
            if (words[at].Letters is { Length: > 0 } letters && (EndOf(words, at, letters[0]) ?? EndOf(words, at, WordPhrase.AnyLetter)) is { } end) return at..end;
        return null;
    }

    /// <summary>The place of the first entry with signs in this text, or null.</summary>
    public Range? FindSign(string text)
    {
        foreach (string entry in signs)
        {
            bool isSign = entry.Length == 1, beginsAnywhere = isSign || entry.StartsWith('*'), endsAnywhere = isSign || entry.EndsWith('*');
            string wanted = isSign ? entry : entry.Trim('*');
            for (int at = -1; (at = text.IndexOf(wanted, at + 1, StringComparison.OrdinalIgnoreCase)) >= 0;)
            {
                int end = at + wanted.Length;
                if ((beginsAnywhere || at == 0 || !char.IsLetterOrDigit(text[at - 1])) && (endsAnywhere || end == text.Length || !char.IsLetterOrDigit(text[end])))
                    return at..end;
            }
        }
        return null;
    }

    int? EndOf(List<WrittenWord> words, int at, char firstLetter)
    {
        if (byFirstLetter.TryGetValue(firstLetter, out var phrases))
            foreach (var phrase in phrases)
                if (phrase.EndOf(words, at) is { } end) return end;
        return null;
    }

    void Add(WordPhrase phrase)
    {
        foreach (char letter in phrase.FirstLetters)
        {
            if (!byFirstLetter.TryGetValue(letter, out var phrases)) byFirstLetter[letter] = phrases = [];
            phrases.Add(phrase);
        }
    }

    static IEnumerable<string> OrdersOf(string phrase)
    {
        string first = phrase.StartsWith($"{End} ") ? $"{End} " : "", last = phrase.EndsWith($" {End}") ? $" {End}" : "";
        return Orders(phrase[first.Length..^last.Length].Split($" {AnyOrder} ")).Select(order => first + string.Join($" {Gap} ", order) + last);
    }

    static IEnumerable<IEnumerable<string>> Orders(string[] parts) =>
        parts.Length == 1 ? [parts] : parts.SelectMany((part, at) => Orders([.. parts[..at], .. parts[(at + 1)..]]).Select(rest => rest.Prepend(part)));

    static bool HasSigns(string line) => line.Length == 1 ? !char.IsLetter(line[0])
        : line.Split(' ').Any(static part => part is not (Gap or End or AnyOrder) && part.Any(static letter => !char.IsLetterOrDigit(letter) && letter is not ('*' or '/')));
}
