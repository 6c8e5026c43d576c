/*
 * Reads the palette into a dictionary when it is first needed, and resolves colour texts against
 * it, with an optional opacity as second word.
 */
using System.Globalization;

namespace Engine;

/// <summary>The named colours of content/palette.json.</summary>
public static class Palette
{
    static readonly PerGame<Dictionary<string, Colour>> colours = new(Read, lasting: true);

    public static IEnumerable<string> Names => colours.Value.Keys;

    /// <summary>Reads <c>Cream</c>, <c>Cream 42%</c>, <c>#FFCC00</c> or <c>#FFCC0080</c>.</summary>
    public static bool TryRead(string text, out Colour colour)
    {
        string[] words = text.Split(' ');
        // Names come first; only a text that starts with # is parsed as a colour value.
        if (!colours.Value.TryGetValue(words[0], out colour) && !(text.StartsWith('#') && Colour.TryParse(words[0], out colour))) return false;
        if (words.Length == 1) return true;
        if (words.Length > 2 || !float.TryParse(words[1].TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float percent)) return false;

        // "Cream 42%" becomes Cream with alpha 0.42. The percent sign may be missing.
        colour = colour.WithAlpha(percent / 100);
        return true;
    }

    static Dictionary<string, Colour> Read()
    {
        Dictionary<string, Colour> read = [];
        // Without a palette there are no names, but # values can still be read.
        if (!RunningGame.Current.Setup.Content.Has("palette")) return read;

        foreach (var (name, value) in Assets.Read("palette")?.Fields ?? [])
            if (Colour.TryParse(value.Text, out var colour)) read[name] = colour;
            else Mistake.Tell(value, new Place(name), $"{value} is not a colour such as '#FFCC00'");
        return read;
    }
}
