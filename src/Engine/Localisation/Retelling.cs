using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Translates texts that are already on the screen into another language, including names and numbers that were inserted.</summary>
sealed partial class Retelling
{
    readonly Dictionary<string, string> termOf = [];
    readonly List<(Regex Shape, string Term)> withParameters = [];
    readonly Regex thousandsBefore;
    readonly string thousandsNow;

    public Retelling(IReadOnlyDictionary<string, string> before, IReadOnlyDictionary<string, string> now)
    {
        thousandsBefore = new($@"(?<=\d){Regex.Escape(before.GetValueOrDefault(Terms.thousandsSeparator, ","))}(?=\d{{3}}(?!\d))");
        thousandsNow = now.GetValueOrDefault(Terms.thousandsSeparator, ",");

        // A sentence also fits the shorter ones that begin like it, so the longest come first.
        foreach (string term in before.Keys.Union(now.Keys).OrderByDescending(term => Parameter.Replace(before.GetValueOrDefault(term, term), "").Length))
        {
            string text = before.GetValueOrDefault(term, term);
            if (!Parameter.IsMatch(text)) termOf.TryAdd(text, term);
            else if (Parameter.Replace(text, "").Any(char.IsLetter))
                withParameters.Add((new("^" + ParameterInShape.Replace(Regex.Escape(text), "(?<p$1>.+?)") + "$", RegexOptions.Singleline), term));
        }
    }

    /// <summary>Returns the text unchanged if it is not a term.</summary>
    public string Retell(string text)
    {
        if (termOf.TryGetValue(text, out string? known)) return Terms.Say(known);
        if (OnlyNumbers.IsMatch(text)) return thousandsBefore.Replace(text, thousandsNow);

        foreach (var (shape, term) in withParameters)
            if (shape.Match(text) is { Success: true } match)
                return Parameter.Replace(Terms.Say(term),
                    parameter => match.Groups["p" + parameter.Groups[1].Value] is { Success: true } value ? Retell(value.Value) : parameter.Value);
        return text;
    }

    /// <summary>What <see cref="Terms.Number(int)"/> has written, perhaps as "x1,000" or "1,000 / 2,000", and with colours in square brackets.</summary>
    [GeneratedRegex(@"^(?>\[[^\]]*\]|x|[^\p{L}])+$")] private static partial Regex OnlyNumbers { get; }
    [GeneratedRegex(@"\{(\w+)\}")] private static partial Regex Parameter { get; }
    [GeneratedRegex(@"\\\{(\w+)}")] private static partial Regex ParameterInShape { get; }
}
