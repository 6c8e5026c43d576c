/*
 * Parses the words that describe a colour and later applies the result to a sprite. Read takes
 * words from a queue that its caller shares and leaves "to" in it, so that the caller can go on
 * from there; Of then computes the final colour.
 */
using System.Globalization;

namespace Engine;

/// <summary>A colour of a surface: a fixed one, or a lighter or darker version of the sprite's colour.</summary>
readonly record struct Ink(bool IsOwn, Colour Fixed, float Lighter, float Opacity)
{
    public Colour Of(Colour own)
    {
        var colour = IsOwn ? own : Fixed;
        // The sign of Lighter chooses the direction, and the shade methods receive the amount
        // without it.
        var rgb = Lighter < 0 ? Shade.Darker(colour.Rgb, -Lighter) : Shade.Lighter(colour.Rgb, Lighter);
        return new(rgb.X, rgb.Y, rgb.Z, colour.A * Opacity);
    }

    /// <summary>Reads a colour up to the next "to".</summary>
    public static Ink Read(Queue<string> words)
    {
        // For "own" the fixed colour stays at its default, which Of ignores.
        string name = words.Dequeue();
        Colour colour = default;
        if (name != "own" && !Palette.TryRead(name, out colour))
            throw new FormatException($"there is no colour '{name}'. There are: own, {string.Join(", ", Palette.Names)}");

        float lighter = 0, opacity = 1;
        // The words "own dark 40% 50%" give Lighter -0.4 and Opacity 0.5. Light and dark share one
        // value, so the last one counts.
        while (words.TryPeek(out string? word) && word != "to")
        {
            words.Dequeue();
            if (word == "light") lighter = Percent(words.Dequeue());
            else if (word == "dark") lighter = -Percent(words.Dequeue());
            else opacity = Percent(word);
        }
        return new(name == "own", colour, lighter, opacity);
    }


    /// <summary>
    /// The percent sign is optional and does not change the result: "40" and "40%" both give 0.4.
    /// </summary>
    static float Percent(string text) =>
        float.TryParse(text.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float percent)
            ? percent / 100 : throw new FormatException($"'{text}' is not a share such as 40%");
}
