using System.Numerics;

namespace Modeller.Icons;

/// <summary>
/// Drawings from a text file. A name stands at the start of a line, its layers stand indented below it:
/// <code>
/// lock
///   silver  arc 32 25 11.5 7 180 360; line 7 20.5 25 20.5 34; line 7 43.5 25 43.5 34
///   amber   box 11 29 42 29 7
/// blue lock = lock  amber:sky
/// </code>
/// </summary>
sealed class PictureBook
{
    readonly Dictionary<string, Drawing> drawings = [];

    public IReadOnlyDictionary<string, Drawing> Drawings => drawings;

    public PictureBook(IEnumerable<string> lines, Vector2 grid, Inks inks)
    {
        Drawing current = null!;
        int number = 0;
        foreach (string line in lines)
        {
            number++;
            string text = line.Trim();
            if (text == "" || text.StartsWith("//", StringComparison.Ordinal)) continue;

            try
            {
                if (char.IsWhiteSpace(line[0])) current.Add(text, name => inks[name], name => drawings[name]);
                else current = Begin(text, grid, inks);
            }
            catch (Exception e) when (e is FormatException or KeyNotFoundException or IndexOutOfRangeException)
            {
                throw new FormatException($"line {number}, \"{text}\": {e.Message}", e);
            }
        }
    }

    Drawing Begin(string text, Vector2 grid, Inks inks)
    {
        string[] parts = text.Split('=', StringSplitOptions.TrimEntries);
        if (parts.Length == 1) return drawings[text] = new Drawing(grid);

        string[] words = parts[1].Split("  ", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var changes = words.Skip(1).SelectMany(word => word.Split(' ')).Select(word => word.Split(':')).ToDictionary(pair => inks[pair[0]], pair => inks[pair[1]]);
        return drawings[parts[0]] = drawings[words[0]].Recoloured(colour => changes.GetValueOrDefault(colour, colour));
    }
}
