using System.Globalization;

namespace Engine;

/// <summary>Translates the game's texts into the current language.</summary>
public static class Terms
{
    internal const string thousandsSeparator = "ThousandsSeparator";

    /// <summary>True if there is a translation for exactly this text.</summary>
    public static bool Exists(string term) => Languages.Find(term) is not null;

    /// <summary>The translation with its parameters still in place. Null if there is none.</summary>
    public static string? Translation(string term) => Languages.Find(term);

    /// <summary>Translates a text and replaces each <c>{NAME}</c> by its value. An unknown text is returned as it is.</summary>
    public static string Say(string text, params ReadOnlySpan<(string Name, object Value)> with)
    {
        string words = Translation(text) ?? text;
        foreach (var (name, value) in with) words = words.Replace("{" + name + "}", Convert.ToString(value, Format));
        return words;
    }

    /// <summary>Writes a number with its short unit as the language does: 5m, or 5 min.</summary>
    public static string Measure(int number, string unit) => string.Create(CultureInfo.InvariantCulture, $"{number}{Say(unit)}");

    /// <summary>The way in which the language writes fractions. Numbers with many digits are written by <see cref="Number"/>.</summary>
    public static IFormatProvider Format =>
        Translation("DecimalSeparator") is { } point and not "." ? new NumberFormatInfo { NumberDecimalSeparator = point } : CultureInfo.InvariantCulture;

    /// <summary>Formats a number with the thousands separator of the language.</summary>
    public static string Number(int number) =>
        number.ToString("n0", CultureInfo.InvariantCulture).Replace(",", Translation(thousandsSeparator) ?? ",", StringComparison.Ordinal);
}
