using System.Collections.Frozen;
using System.Text.RegularExpressions;

namespace PexloGames;

/// <summary>Finds offensive words in names and chat lines. The caller decides what to do.</summary>
public static partial class ProfanityCheck
{
    const string everywhere = "_global", usual = "english";

    static readonly FrozenDictionary<string, string> languageToSource = new Dictionary<string, string>
    {
        ["English"] = usual, ["French"] = "french", ["German"] = "german", ["Deutsch"] = "german", ["Italian"] = "italian", ["Japanese"] = "japanese",
        ["Korean"] = "korean", ["Portuguese"] = "portuguese", ["Chinese (Simplified)"] = "chinese", ["Spanish"] = "spanish",
        ["Russian"] = "russian", ["Polish"] = "polish", ["Swedish"] = "swedish",
    }.ToFrozenDictionary();

    /// <summary>The first letter of each group is the plain one.</summary>
    static readonly FrozenDictionary<char, char> plainLetters = new[]
    {
        "aàáâãäåāăą", "cçćĉċč", "dðďđ", "eèéêëēĕėęě", "gĝğġģ", "hĥħ", "iìíîïĩīĭįı", "kķ", "lĺļľŀł", "nñńņňŋ", "oòóôõöøōŏő", "rŕŗř", "sśŝşš", "tţťŧ", "uùúûüũūŭůűų",
        "wŵ", "yýÿŷ", "zźżž",
    }.SelectMany(static group => group.Concat(group.ToUpperInvariant()).Distinct().Select(letter => (letter, group[0]))).DistinctBy(static pair => pair.letter)
        .ToFrozenDictionary(static pair => pair.letter, static pair => pair.Item2);

    /// <summary>All languages that the game speaks, because players of different ones meet.</summary>
    static readonly PerGame<string[]> spoken = new(static () => [everywhere, .. Languages.All.Select(SourceOf)]);

    /// <summary>Replaces each run of blanks, tabs and line breaks with one blank.</summary>
    public static string ReplaceWhitespace(string text) => Whitespace().Replace(text, " ");

    /// <summary>Words that are refused but do not lead to a ban.</summary>
    public static bool CheckForProfanityForgiven(string text) => HasAny(text, "forgiven");

    /// <summary>True if the text is refused for a single sign, and not for a word.</summary>
    public static bool HasRefusedSign(string text) => WordList.At("refused/forgiven").Any(entry => entry.Length == 1 && text.Contains(entry[0]));

    /// <summary>Words that count towards a ban.</summary>
    public static bool CheckForProfanityHeavy(string text) => HasAny(text, "heavy");

    /// <summary>Lines with these words are shown only to their author.</summary>
    public static bool CheckForProfanityHidden(string text) => HasAny(text, ["hidden", .. Sources]);

    public static bool CheckForProfanityAll(string text) => CheckForProfanityHeavy(text) || CheckForProfanityForgiven(text) || CheckForProfanityHidden(text);

    static IEnumerable<string> Sources => spoken.Value.Append(usual).Append(SourceOf(Languages.Present)).Distinct();

    static string SourceOf(string language) => languageToSource.GetValueOrDefault(language, usual);

    /// <summary>Accents hide no word: "fúck" is found too.</summary>
    static bool HasAny(string text, params string[] sources)
    {
        text = WordFilter.Without(text, "harmless");
        if (IsGerman(text)) text = WordFilter.Without(text, "harmless_german");
        string plain = WithoutAccents(text);
        return WordFilter.FindsBadWord(text, sources) || plain != text && WordFilter.FindsBadWord(plain, sources);
    }

    /// <summary>Players of all languages read a line, so its own words tell what it means.</summary>
    static bool IsGerman(string text) => WordFilter.FindsBadWord(text, "words_german") && !WordFilter.FindsBadWord(text, "words_english");

    static string WithoutAccents(string text) =>
        string.Concat(text.Select(static letter => char.IsAscii(letter) ? letter : plainLetters.GetValueOrDefault(letter, letter)));

    [GeneratedRegex(@"\s+")]
    private static partial Regex Whitespace();
}
