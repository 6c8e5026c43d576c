using System.Globalization;
namespace Modeller.Icons;

/// <summary>
/// Drawings from text files. A name stands at the start of a line, its layers stand indented below it; or it is like another one, with some colours changed:
/// <code>
/// lock
///   silver  arc 32 25 11.5 7 180 360; line 7 20.5 25 20.5 34; line 7 43.5 25 43.5 34
///   amber   box 11 29 42 29 7
/// blue lock = lock  amber:sky
/// </code>
/// The grid is 64 units wide and high, unless the name is followed by another size, as in "switch (56 x 32)".
/// </summary>
sealed class PictureBook
{
    readonly Dictionary<string, List<string>> texts = [];
    readonly Dictionary<string, Vector2> sizes = [];
    readonly Dictionary<string, Drawing> drawings = [];
    readonly Inks inks;

    public PictureBook(IEnumerable<string> lines, Inks inks)
    {
        this.inks = inks;
        string name = "";
        foreach (string line in lines)
        {
            if (line.Trim() == "" || line.StartsWith("//", StringComparison.Ordinal)) continue;

            if (char.IsWhiteSpace(line[0]))
            {
                texts[name].Add(line.Trim());
                continue;
            }
            string[] parts = line.Split('=', 2, StringSplitOptions.TrimEntries), size = parts[0].Split(" (");
            name = size[0];
            sizes[name] = size.Length == 1 ? new(64, 64) : ReadSize(size[1]);
            if (!texts.TryAdd(name, parts.Length == 1 ? [] : ["= " + parts[1]])) throw new FormatException($"\"{name}\" is drawn twice");
        }
    }

    public IEnumerable<string> Names => texts.Keys;

    /// <summary>The drawing of which a picture is a recoloured version, or the picture itself.</summary>
    public string FormOf(string name) => texts[name][0].StartsWith('=') ? FormOf(texts[name][0][1..].Split("  ")[0].Trim()) : name;

    /// <summary>The picture for a second name, or the name itself.</summary>
    public string Original(string name) => texts[name][0].StartsWith('=') && !texts[name][0].Contains("  ") ? Original(texts[name][0][1..].Trim()) : name;

    public Drawing this[string name]
    {
        get
        {
            if (drawings.TryGetValue(name, out var known)) return known;
            if (!texts.TryGetValue(name, out var lines)) throw new FormatException($"nothing is drawn for \"{name}\"");

            return drawings[name] = lines[0].StartsWith('=') ? Recoloured(lines[0][1..]) : Draw(name, lines);
        }
    }

    Drawing Draw(string name, List<string> lines)
    {
        var drawing = new Drawing(sizes[name]);
        foreach (string line in lines)
        {
            try
            {
                drawing.Add(line, colour => inks[colour], other => this[other]);
            }
            catch (Exception e) when (e is FormatException or IndexOutOfRangeException)
            {
                throw new FormatException($"{name}, \"{line}\": {e.Message}", e);
            }
        }
        return drawing;
    }

    static Vector2 ReadSize(string text)
    {
        string[] numbers = text.TrimEnd(')').Split('x');
        return new(int.Parse(numbers[0], CultureInfo.InvariantCulture), int.Parse(numbers[1], CultureInfo.InvariantCulture));
    }

    /// <summary>Reads "OTHER  COLOUR:COLOUR COLOUR:COLOUR".</summary>
    Drawing Recoloured(string text)
    {
        string[] parts = text.Split("  ", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        var changes = parts.Skip(1).SelectMany(part => part.Split(' ')).Select(pair => pair.Split(':'))
            .ToDictionary(pair => inks[pair[0]], pair => inks[pair[1]]);
        return this[parts[0]].Recoloured(colour => changes.GetValueOrDefault(colour, colour));
    }
}
