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
    public static bool CheckForProfanityHidden(string text) => HasAny(text, Hidden) || PhoneNumber.IsIn(text);

    public static bool CheckForProfanityAll(string text) => HasAny(text, ["heavy", "forgiven", .. Hidden]) || PhoneNumber.IsIn(text);

    static IEnumerable<string> Hidden => ["hidden", "strangers", .. spoken.Value.Append(usual).Append(SourceOf(Languages.Present)).Distinct()];

    static string SourceOf(string language) => languageToSource.GetValueOrDefault(language, usual);

    static bool HasAny(string text, params IEnumerable<string> lists)
    {
        var written = new WrittenText(WithAre().Replace(WithDu().Replace(text, " du"), " are")).Without("refused/harmless");
        if (IsGerman(written)) written = written.Without("refused/harmless_german");
        return lists.Any(list => written.Has("refused/" + list));
    }

    /// <summary>Players of all languages read a line, so its own words tell what it means.</summary>
    static bool IsGerman(WrittenText text) => text.Has("refused/words_german") && !text.Has("refused/words_english");

    /// <summary>The end of "biste" and "wohnste", which are short for "bist du" and "wohnst du".</summary>
    [GeneratedRegex(@"(?<=\b(?:bi|ha|wir|wohn|leb|komm|geh|kann|will|mach|schick|gib|sieh|schläf|schlaf)st)e\b", RegexOptions.IgnoreCase)]
    private static partial Regex WithDu();

    /// <summary>The end of "you're".</summary>
    [GeneratedRegex(@"(?<=\byou)['’]?re\b", RegexOptions.IgnoreCase)]
    private static partial Regex WithAre();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Whitespace();
}
