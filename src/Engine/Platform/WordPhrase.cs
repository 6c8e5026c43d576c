namespace Engine;

/// <summary>One entry of a <see cref="WordFilter"/>: a word, or several that follow each other.</summary>
sealed class WordPhrase
{
    /// <summary>Stands for the first letter of what may begin inside a word.</summary>
    public const char AnyLetter = '*';

    const int longestGap = 4, mostFillers = 4, drawnOut = 3;

    /// <summary>Any of these words, or none for the end of the sentence.</summary>
    readonly record struct Part(Spelling[] Words, int MostBefore);

    readonly List<Part> parts = [];
    readonly HashSet<string> fillers, closers;
    readonly bool beginsSentence;

    /// <param name="groups">The words that a name in the entry stands for.</param>
    /// <param name="fillers">What may stand anywhere in between.</param>
    /// <param name="closers">What may follow the end of a sentence without a sign in between.</param>
    public WordPhrase(string entry, Dictionary<string, string[]> groups, HashSet<string> fillers, HashSet<string> closers)
    {
        this.fillers = fillers;
        this.closers = closers;
        int mostBefore = 0;
        string[] written = entry.Split(' ');
        beginsSentence = written[0] == WordFilter.End;
        foreach (string part in written.Skip(beginsSentence ? 1 : 0))
        {
            if (part == WordFilter.Gap)
            {
                mostBefore = longestGap;
                continue;
            }
            var words = part == WordFilter.End ? [] : part.Split('/').SelectMany(word => groups.GetValueOrDefault(word, [word]));
            if (written.Length > 1) words = WithAndWithoutAccents(words);
            parts.Add(new([.. words.Select(static word => new Spelling(word.Trim('*'), word.StartsWith('*'), word.EndsWith('*')))], mostBefore));
            mostBefore = 0;
        }
    }

    /// <summary>Not for a word by itself, because that may then be another one: "bög" and "bog".</summary>
    public static IEnumerable<string> WithAndWithoutAccents(IEnumerable<string> words) =>
        words.SelectMany(static word => new[] { word, WrittenText.WithoutAccents(word) }).Distinct();

    public IEnumerable<char> FirstLetters => parts[0].Words.Select(static word => word.BeginsAnywhere ? AnyLetter : word.Letters[0]).Distinct();

    /// <summary>The place behind the phrase if it begins with this word, or null.</summary>
    public int? EndOf(List<WrittenWord> words, int at) =>
        IsAny(parts[0], words[at]) && (!beginsSentence || IsFirst(words, at)) ? EndOfRest(words, at + 1, 1) : null;

    bool IsFirst(List<WrittenWord> words, int at)
    {
        while (at > 0 && !words[at - 1].EndsSentence && fillers.Contains(words[at - 1].Letters)) at--;
        return at == 0 || words[at - 1].EndsSentence;
    }

    int? EndOfSentence(List<WrittenWord> words, int at)
    {
        while (at < words.Count && !words[at - 1].EndsSentence && !closers.Contains(words[at].Letters))
            if (!fillers.Contains(words[at++].Letters)) return null;
        return at;
    }

    int? EndOfRest(List<WrittenWord> words, int at, int next)
    {
        if (next == parts.Count) return at;

        var part = parts[next];
        if (part.Words.Length == 0) return EndOfSentence(words, at);

        for (int between = 0, skipped = 0; between <= part.MostBefore && skipped <= mostFillers; at++)
        {
            if (at == words.Count || words[at - 1].EndsSentence) return null;
            if (IsAny(part, words[at]) && EndOfRest(words, at + 1, next + 1) is { } end) return end;
            if (fillers.Contains(words[at].Letters)) skipped++;
            else between++;
        }
        return null;
    }

    static bool IsAny(Part part, WrittenWord word)
    {
        foreach (var wanted in part.Words)
            if (wanted.IsIn(word)) return true;
        return false;
    }

    readonly record struct Spelling(string Letters, bool BeginsAnywhere, bool EndsAnywhere)
    {
        public bool IsIn(WrittenWord word)
        {
            int last = BeginsAnywhere ? word.Letters.Length - Letters.Length : 0;
            for (int at = 0; at <= last; at++)
                if (EndOf(word.Letters, at) is { } end && word.IsRead(at, end)) return true;
            return false;
        }

        /// <summary>Letters may be drawn out, as in "shiiit". Two in place of one make another word: "poor" and "por".</summary>
        int? EndOf(string word, int at)
        {
            for (int i = 0; i < Letters.Length;)
            {
                if (at == word.Length || word[at] != Letters[i]) return null;

                int wanted = Run(Letters, i), there = Run(word, at);
                i += wanted;
                at += there;
                bool mayGoOn = i == Letters.Length && EndsAnywhere;
                if (there < wanted || there > wanted && there < drawnOut && !mayGoOn) return null;
            }
            return EndsAnywhere || at == word.Length ? at : null;
        }

        static int Run(string text, int from)
        {
            int end = from;
            while (end < text.Length && text[end] == text[from]) end++;
            return end - from;
        }
    }
}
