using System.Globalization;

namespace Engine;

/// <summary>What the game's words are called in the present language.</summary>
public static class Terms
{
    /// <summary>Of exactly this text.</summary>
    public static bool Exists(string term) => Languages.Words.ContainsKey(term);

    /// <summary>With its parameters still to be filled in; null if there is none.</summary>
    public static string? Translation(string term) => Languages.Words.GetValueOrDefault(term);

    /// <summary>What stands on the screen for a text, whether it is a term or not. Each <c>{NAME}</c> in it becomes its value.</summary>
    public static string Say(string text, params ReadOnlySpan<(string Name, object Value)> with)
    {
        string words = Translation(text) ?? text;
        foreach (var (name, value) in with) words = words.Replace("{" + name + "}", Convert.ToString(value, CultureInfo.InvariantCulture));
        return words;
    }

    /// <summary>Its thousands are set off as the language does it.</summary>
    public static string Number(int number) =>
        number.ToString("n0", CultureInfo.InvariantCulture).Replace(",", Translation("ThousandsSeparator") ?? ",", StringComparison.Ordinal);
}
