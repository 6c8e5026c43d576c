using System.Globalization;
namespace Modeller.Icons;

/// <summary>The named colours of the interface. Lighter versions are warmer, darker ones cooler.</summary>
sealed class Inks
{
    readonly Dictionary<string, Vector3> colours;

    /// <summary>Reads lines of "NAME RRGGBB".</summary>
    public Inks(IEnumerable<string> lines) =>
        colours = lines.Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToDictionary(words => words[0], words => Parse(words[1]));

    public Vector3 this[string name] => colours.TryGetValue(name, out var colour) ? colour : Parse(name);

    static Vector3 Parse(string text)
    {
        if (!int.TryParse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int rgb) || text.Length != 6)
            throw new FormatException($"no colour is called \"{text}\"");
        return new Vector3(rgb >> 16 & 255, rgb >> 8 & 255, rgb & 255) / 255;
    }
}
