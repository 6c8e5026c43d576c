/*
 * Decides whether a text holds a telephone number, for the chat filter in ProfanityCheck. IsIn
 * first turns number words into digits, then tests each long run of digits with IsPhone, which
 * drops dates, amounts and regular sequences.
 */
using System.Collections.Frozen;
using System.Text.RegularExpressions;

namespace PexloGames;

/// <summary>Tells a telephone number from the prices, scores and countdowns that players write to each other.</summary>
static partial class PhoneNumber
{
    /// <summary>
    /// The position in the array is the digit, so "zwo" in the third entry gives "2".
    /// </summary>
    static readonly FrozenDictionary<string, string> digits = new[]
    {
        "zero null", "one eins", "two zwei zwo", "three drei", "four vier", "five fünf", "six sechs", "seven sieben", "eight acht", "nine neun",
    }.SelectMany(static (names, digit) => names.Split(' ').Select(name => (name, digit)))
        .ToFrozenDictionary(static pair => pair.name, static pair => $"{pair.digit}", StringComparer.OrdinalIgnoreCase);

    public static bool IsIn(string text) => Numbers().Matches(InDigits(text)).Any(static found => IsPhone(found.Value));

    /// <summary>
    /// Only whole words are replaced: "one two" becomes "1 2", but "someone" stays.
    /// </summary>
    static string InDigits(string text) => Word().Replace(text, static word => digits.GetValueOrDefault(word.Value, word.Value));

    static bool IsPhone(string written)
    {
        if (DateOrAmount().IsMatch(written)) return false;

        string[] groups = [.. written.Split([' ', '.', '-', '/', '(', ')'], StringSplitOptions.RemoveEmptyEntries)];
        // "555-1234" passes for its group of four digits, while "12 15 20 31" fails as it has
        // neither a long group nor only single digits.
        return !IsCount(groups) && (written[0] is '0' or '(' || groups.Any(static group => group.Length > 3) || groups.All(static group => group.Length == 1));
    }

    /// <summary>"1234567" and "10 9 8 7 6 5".</summary>
    static bool IsCount(string[] groups)
    {
        double[] numbers = [.. (groups.Length == 1 ? groups[0].Select(static digit => $"{digit}") : groups).Select(double.Parse)];
        // After Skip(2), numbers[i + 1] is the number just before. Equal steps may be zero, so
        // "5555555" is a count too.
        return numbers.Length > 2 && numbers.Skip(2).Select((number, i) => number - numbers[i + 1]).All(step => step == numbers[1] - numbers[0]);
    }

    /// <summary>At least seven digits.</summary>
    [GeneratedRegex(@"\(?[0-9](?:[ .\-/()]{0,3}[0-9]){6,}")]
    private static partial Regex Numbers();

    /// <summary>"24.12.2026", "2026-12-24", "1.000.000", "1000000" and "3.1415926".</summary>
    [GeneratedRegex(@"^(?:[0-9][0-9]?[.\-/ ]{1,2}[0-9][0-9]?[.\-/ ]{1,2}[0-9]{4}|[0-9]{4}-[0-9][0-9]?-[0-9][0-9]?|[1-9][0-9]{0,2}(?:[. ][0-9]{3})+|[1-9][0-9]*000|[0-9]\.[0-9]+)$")]
    private static partial Regex DateOrAmount();

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Word();
}
