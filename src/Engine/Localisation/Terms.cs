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
        foreach (var (name, value) in with) words = words.Replace("{" + name + "}", Write(value));
        return words;
    }

    /// <summary>A value as the player reads it within a sentence.</summary>
    public static string? Write(object? value) => value switch
    {
        int number => Number(number),
        float number => Number(number),
        double number => Number((float)number),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture),
    };

    /// <summary>Writes a number with its short unit as the language does: 5m, or 5 min.</summary>
    public static string Measure(int number, string unit) => Number(number) + Say(unit);

    /// <summary>Writes a number as the language does. All numbers that the player reads come from here, but for times and small ones such as levels.</summary>
    public static string Number(int number) =>
        number.ToString("n0", CultureInfo.InvariantCulture).Replace(",", Translation(thousandsSeparator) ?? ",", StringComparison.Ordinal);

    /// <summary>The same for one that may have a fraction.</summary>
    public static string Number(float number) => number == (int)number ? Number((int)number) : number.ToString("#,0.####", new NumberFormatInfo
    {
        NumberDecimalSeparator = Translation("DecimalSeparator") ?? ".",
        NumberGroupSeparator = Translation(thousandsSeparator) ?? ",",
    });
}
