using System.Globalization;

namespace Engine;

/// <summary>How dates are written down: the same everywhere, to the second.</summary>
public static class DateText
{
    const string pattern = "G";

    public static string Write(DateTime date) => date.ToString(pattern, CultureInfo.InvariantCulture);

    /// <summary>Null for an empty text, and for one that is no date, which is logged.</summary>
    public static DateTime? Read(string text)
    {
        if (text == "") return null;
        if (DateTime.TryParseExact(text, pattern, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)) return date;

        Log.Error($"'{text}' is not a date");
        return null;
    }
}
