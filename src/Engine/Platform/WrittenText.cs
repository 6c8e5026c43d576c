using System.Collections.Frozen;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Engine;

/// <param name="Letters">Without digits at the ends: "rex2" is "rex". Empty for a word that was taken out.</param>
/// <param name="Seams">Where words were written together: 4 for "HansHit".</param>
readonly record struct WrittenWord(string Letters, bool EndsSentence, IReadOnlyList<int> Seams)
{
    /// <summary>
    /// Of words written together, only what several of them make as a whole: "AssHole", not "HansHit". Each by itself is found where they stand apart.
    /// </summary>
    public bool IsRead(int from, int end) =>
        Seams.Count == 0
        || (from == 0 || Seams.Contains(from)) && (end == Letters.Length || Seams.Contains(end)) && Seams.Any(seam => seam > from && seam < end);
}

/// <summary>A text in all ways in which it may be read. Neither accents nor digits, blanks or capitals hide a word: "fúck", "sh1t", "f u c k", "BigAss".</summary>
public sealed partial class WrittenText
{
    /// <summary>Stands in a text where two words were written together.</summary>
    const char seam = '\u2060';

    /// <summary>The first letter of each group is the plain one. Some of the others are Greek or Cyrillic, and only look the same.</summary>
    static readonly FrozenDictionary<char, char> plainLetters = new[]
    {
        "aàáâãäåāăąα\u0430", "cçćĉċč\u0441", "dðďđ", "eèéêëēĕėęě\u0435", "fƒ", "gĝğġģ", "hĥħ", "iìíîïĩīĭįıι\u0456", "j\u0458", "kķκ\u043A", "lĺļľŀł", "nñńņňŋ",
        "oòóôõöøōŏőο\u043E", "p\u0440", "rŕŗř", "sśŝşš\u0455", "tţťŧ", "uùúûüũūŭůűųυ\u0446", "wŵ", "x\u0445", "yýÿŷ\u0443", "zźżž",
    }.SelectMany(static group => group.Select(letter => (letter, group[0]))).ToFrozenDictionary(static pair => pair.letter, static pair => pair.Item2);

    readonly string text;

    /// <summary>The words of each way to read it. Most texts have only one.</summary>
    readonly List<List<WrittenWord>> readings;

    public WrittenText(string text) : this(text, [.. Spellings(text).Distinct().Select(Words)]) { }

    WrittenText(string text, List<List<WrittenWord>> readings) => (this.text, this.readings) = (text, readings);

    /// <summary>Whether it holds a word or a phrase of a list in content/texts.</summary>
    public bool Has(string list)
    {
        var filter = WordFilter.At(list);
        return filter.FindSign(text) is not null || readings.Exists(words => filter.Find(words) is not null);
    }

    /// <summary>
    /// The rest without what the list names. Words that stood apart stay apart. A list with signs has to come first, because the rest is then
    /// read anew.
    /// </summary>
    public WrittenText Without(string list)
    {
        var filter = WordFilter.At(list);
        if (filter.FindSign(text) is { } sign) return new WrittenText($"{text[..sign.Start]} {text[sign.End..]}").Without(list);
        return new(text, readings.ConvertAll(words => Without(words, filter)));
    }

    static List<WrittenWord> Without(List<WrittenWord> words, WordFilter filter)
    {
        if (filter.Find(words) is not { } found) return words;

        List<WrittenWord> rest = [.. words];
        for (Range? next = found; next is { } range; next = filter.Find(rest, range.End.Value))
            for (int i = range.Start.Value; i < range.End.Value; i++) rest[i] = rest[i] with { Letters = "" };
        return rest;
    }

    /// <param name="text">In small letters.</param>
    internal static string WithoutAccents(string text) => string.Concat(text.Select(static letter => plainLetters.GetValueOrDefault(letter, letter)));

    static IEnumerable<string> Spellings(string text)
    {
        text = text.Replace($"{seam}", "");
        string written = WordsInOne().Replace(text, static word => CapitalInside().Replace(word.Value, $"{seam}")).ToLowerInvariant();
        foreach (string way in new[] { written, Joined(written), ApartAtCapitals(text).ToLowerInvariant() }.Distinct())
        {
            string plain = WithoutAccents(way);
            yield return way;
            yield return plain;
            yield return WithoutDigits(plain, 'i');
            yield return WithoutDigits(plain, 'l');
        }
    }

    /// <summary>"f u c k", "f.u.c.k" and "fu.ck" as one word.</summary>
    static string Joined(string text) =>
        SignInside().Replace(SingleLetters().Replace(text, static letters => string.Concat(letters.Value.Where(char.IsLetterOrDigit))), $"{seam}");

    /// <summary>"BigDino" as two words.</summary>
    static string ApartAtCapitals(string text) => CapitalInside().Replace(text, " ");

    /// <summary>"sh1t" as the word that it looks like. A name may end in a digit: "Shashi7".</summary>
    static string WithoutDigits(string text, char one) => MixedWord().Replace(text, word =>
        word.Value[..^1].All(char.IsLetter) || !word.Value.Any(char.IsLetter) ? word.Value : string.Concat(word.Value.Select(sign => LetterFor(sign, one))));

    static char LetterFor(char sign, char one) => sign switch
    {
        '0' => 'o',
        '1' => one,
        '!' => 'i',
        '3' => 'e',
        '4' => 'a',
        '5' => 's',
        '7' => 't',
        '8' => 'b',
        '9' => 'g',
        _ => sign,
    };

    static List<WrittenWord> Words(string text)
    {
        List<WrittenWord> words = [];
        List<int> seams = [];
        var word = new StringBuilder();
        for (int i = 0; i <= text.Length; i++)
        {
            char letter = i < text.Length ? text[i] : '.';
            if (char.IsLetterOrDigit(letter)) word.Append(letter);
            else if (letter == seam) seams.Add(word.Length);
            else if (letter is not ('\'' or '’') && !IsUnseen(letter))
            {
                bool isOrdinal = letter == '.' && i > 0 && char.IsDigit(text[i - 1]); // "in der 5. Klasse"
                bool endsSentence = letter is '.' or '!' or '?' or ';' or ':' && !isOrdinal && (i + 1 >= text.Length || !char.IsLetterOrDigit(text[i + 1]));
                if (word.Length > 0) words.Add(new(WithoutNumber(word.ToString()), endsSentence, seams.Count > 0 ? [.. seams] : []));
                else if (endsSentence && words.Count > 0) words[^1] = words[^1] with { EndsSentence = true };
                word.Clear();
                seams.Clear();
            }
        }
        return words;
    }

    static string WithoutNumber(string word) => word.Trim([.. "0123456789"]) is { Length: > 0 } letters ? letters : word;

    static bool IsUnseen(char letter) => char.GetUnicodeCategory(letter) is UnicodeCategory.Format or UnicodeCategory.NonSpacingMark;

    [GeneratedRegex(@"(?<!\w)\w(?:\W{1,2}\w(?!\w)){2,}")]
    private static partial Regex SingleLetters();

    [GeneratedRegex(@"(?<=\p{Ll})(?=\p{Lu})")]
    private static partial Regex CapitalInside();

    /// <summary>"MushiTamer", but not "sHiT".</summary>
    [GeneratedRegex(@"(?<![\p{L}\d])\p{L}\p{Ll}+(?:\p{Lu}\p{Ll}+)+(?!\p{L})")]
    private static partial Regex WordsInOne();

    [GeneratedRegex(@"(?<=\p{L})[._-](?=\p{L})")]
    private static partial Regex SignInside();

    [GeneratedRegex(@"[\p{L}\d!]+[\p{L}\d]")]
    private static partial Regex MixedWord();
}
