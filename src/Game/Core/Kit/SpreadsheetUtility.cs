using System.Globalization;

namespace PexloGames;

/// <summary>Reads columns from a table of texts whose first row holds the column titles.</summary>
public static class SpreadsheetUtility
{
    /// <summary>Reads a column from top to bottom. Long tables repeat their titles further down; those cells are skipped.</summary>
    public static List<string> ImportStrings(IReadOnlyList<string[]> sheet, string title)
    {
        int column = sheet.Count == 0 ? -1 : Array.IndexOf(sheet[0], title);
        if (column < 0) throw new ArgumentException($"There is no column '{title}'", nameof(title));

        return [.. sheet.Select(row => row.ElementAtOrDefault(column) ?? "").Where(cell => cell != title)];
    }

    public static List<int> ImportInts(IReadOnlyList<string[]> sheet, string title) =>
        ImportStrings(sheet, title).ConvertAll(cell => int.Parse(cell, CultureInfo.InvariantCulture));
    public static List<float> ImportFloats(IReadOnlyList<string[]> sheet, string title) =>
        ImportStrings(sheet, title).ConvertAll(cell => float.Parse(cell, NumberStyles.Float, CultureInfo.InvariantCulture));

    /// <summary>Reads a column of numbers as flags: only 0 is false.</summary>
    public static List<bool> ImportBools(IReadOnlyList<string[]> sheet, string title) => ImportInts(sheet, title).ConvertAll(number => number != 0);
}
