using System.Globalization;

namespace Engine;

/// <summary>Translates the game's texts into the current language.</summary>
public static class Terms
{
    /// <summary>True if there is a translation for exactly this text.</summary>
    public static bool Exists(string term) => Languages.Find(term) is not null;

    /// <summary>The translation with its parameters still in place. Null if there is none.</summary>
    public static string? Translation(string term) => Languages.Find(term);

    /// <summary>Translates a text and replaces each <c>{NAME}</c> by its value. An unknown text is returned as it is.</summary>
    public static string Say(string text, params ReadOnlySpan<(string Name, object Value)> with)
    {
        string words = Translation(text) ?? text;
        foreach (var (name, value) in with) words = words.Replace("{" + name + "}", Convert.ToString(value, CultureInfo.InvariantCulture));
        return words;
    }

    /// <summary>Formats a number with the thousands separator of the language.</summary>
    public static string Number(int number) =>
        number.ToString("n0", CultureInfo.InvariantCulture).Replace(",", Translation("ThousandsSeparator") ?? ",", StringComparison.Ordinal);
}
