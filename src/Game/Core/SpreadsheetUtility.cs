using System.Globalization;

namespace PexloGames;

/// <summary>Reads columns out of a table of texts, whose first row holds their titles.</summary>
public static class SpreadsheetUtility
{
    /// <summary>From top to bottom. Long tables repeat their titles; those cells are left out.</summary>
    public static List<string> ImportStrings(IReadOnlyList<string[]> sheet, string title)
    {
        int column = sheet.Count == 0 ? -1 : Array.IndexOf(sheet[0], title);
        if (column < 0) throw new ArgumentException($"There is no column '{title}'", nameof(title));

        return [.. sheet.Select(row => row.ElementAtOrDefault(column) ?? "").Where(cell => cell != title)];
    }

    public static List<int> ImportInts(IReadOnlyList<string[]> sheet, string title) => ImportStrings(sheet, title).ConvertAll(cell => int.Parse(cell, CultureInfo.InvariantCulture));
    public static List<float> ImportFloats(IReadOnlyList<string[]> sheet, string title) =>
        ImportStrings(sheet, title).ConvertAll(cell => float.Parse(cell, NumberStyles.Float, CultureInfo.InvariantCulture));

    /// <summary>Every number but 0 is yes.</summary>
    public static List<bool> ImportBools(IReadOnlyList<string[]> sheet, string title) => ImportInts(sheet, title).ConvertAll(number => number != 0);
}
