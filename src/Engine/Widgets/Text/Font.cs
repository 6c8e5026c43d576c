/*
 * Turns the text of a font from content into weight, size and colour. TryRead first swaps a name
 * from the fonts file for its written form, then parses the three parts; a text that is no known
 * name is parsed as it stands.
 */
using System.Globalization;

namespace Engine;

/// <summary>The style of a text: a name of content/fonts.json, or <c>Bold 15 Cream</c>. The size is in units.</summary>
public sealed record Font(FontWeight Weight, float Size, Colour Colour) : IFromContent<Font>
{
    static readonly PerGame<IReadOnlyDictionary<string, string>> named = new(Read, lasting: true);

    public static Font Usual { get; } = new(FontWeight.SemiBold, 14, Colour.White);

    public static IEnumerable<string> Names => named.Value.Keys;

    public static bool TryRead(string text, out Font font)
    {
        font = Usual;
        // Splits into at most three parts, so whatever follows the second space belongs to the
        // colour. The lookup happens once: a named font has to be written out and cannot refer to
        // another name.
        string[] words = named.Value.GetValueOrDefault(text, text).Split(' ', 3);
        if (words.Length < 3 || !Enum.TryParse<FontWeight>(words[0], out var weight) || !Palette.TryRead(words[2], out var colour)) return false;
        if (!float.TryParse(words[1], NumberStyles.Float, CultureInfo.InvariantCulture, out float size) || size <= 0) return false;

        font = new Font(weight, size, colour);
        return true;
    }

    static IReadOnlyDictionary<string, string> Read()
    {
        // Without the file there are no names, and written-out fonts still work.
        if (!RunningGame.Current.Setup.Content.Has("fonts")) return new Dictionary<string, string>();
        return Assets.Read("fonts")?.Fields.ToDictionary(field => field.Key, field => field.Value.Text) ?? [];
    }

    static string IFromContent<Font>.Wanted => $"a font. There are: {string.Join(", ", Names)}, or write it out as in 'Bold 15 Cream'";

    static bool IFromContent<Font>.TryRead(ContentNode node, out Font value) => TryRead(node.Text, out value);
}
