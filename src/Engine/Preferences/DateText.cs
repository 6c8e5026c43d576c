using System.Globalization;

namespace Engine;

/// <summary>Converts dates to text in a format that does not depend on the language, precise to the second.</summary>
public static class DateText
{
    const string pattern = "G";

    public static string Write(DateTime date) => date.ToString(pattern, CultureInfo.InvariantCulture);

    /// <summary>Returns null for an empty text. An invalid date is logged and returns null too.</summary>
    public static DateTime? Read(string text)
    {
        if (text == "") return null;
        if (DateTime.TryParseExact(text, pattern, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)) return date;

        Log.Error($"'{text}' is not a date");
        return null;
    }
}
