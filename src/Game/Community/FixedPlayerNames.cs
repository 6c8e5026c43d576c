namespace PexloGames;

/// <summary>Suggests names for new players.</summary>
public static partial class FixedPlayerNames
{
    static IReadOnlyList<string> fixedNames1 => WordList.At("names/First");
    static IReadOnlyList<string> fixedNames2 => WordList.At("names/Colours");
    static IReadOnlyList<string> fixedNames3 => WordList.At("names/Nature");

    /// <summary>A list of words for first and last names, in the player's language if it has one.</summary>
    public static IReadOnlyList<string> RandomNames => WordList.At(WordList.Exists(InHisLanguage) ? InHisLanguage : "names/Single");

    static string InHisLanguage => Languages.Present + "/names/Single";

    /// <summary>For example "Athena Golden-Fox".</summary>
    public static string GetRandomName()
    {
        string first = Draw(fixedNames1), second = Draw(fixedNames2), third = Draw(fixedNames3);
        return $"{first} {second}-{third}";
    }

    /// <summary>For example "Hazel Storm". Both words are different.</summary>
    public static string GetRandomFirstAndLastName(IReadOnlyList<string> firstNames, IReadOnlyList<string> lastNames)
    {
        string first = Draw(firstNames);
        List<string> others = [.. lastNames];
        others.Remove(first);
        return others.Count == 0 ? first : $"{first} {Draw(others)}";
    }

    /// <summary>The same one each time.</summary>
    public static string InsteadOf(string name) => RandomNames[name.Length % RandomNames.Count];

    static string Draw(IReadOnlyList<string> from) => from[Chance.Range(0, from.Count)];
}
