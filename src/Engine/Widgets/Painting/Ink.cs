using System.Globalization;
using System.Numerics;

namespace Engine;

/// <summary>A colour of a surface: a fixed one, or a lighter or darker version of the sprite's colour.</summary>
readonly record struct Ink(bool IsOwn, Colour Fixed, float Lighter, float Opacity)
{
    public Colour Of(Colour own)
    {
        var colour = IsOwn ? own : Fixed;
        if (Lighter != 0) colour = Lighter > 0 ? Lighten(colour, Lighter) : Darken(colour, -Lighter);
        return colour.WithAlpha(colour.A * Opacity);
    }

    /// <summary>Reads a colour up to the next "to".</summary>
    public static Ink Read(Queue<string> words)
    {
        string name = words.Dequeue();
        Colour colour = default;
        if (name != "own" && !Palette.TryRead(name, out colour))
            throw new FormatException($"there is no colour '{name}'. There are: own, {string.Join(", ", Palette.Names)}");

        float lighter = 0, opacity = 1;
        while (words.TryPeek(out string? word) && word != "to")
        {
            words.Dequeue();
            if (word == "light") lighter = Percent(words.Dequeue());
            else if (word == "dark") lighter = -Percent(words.Dequeue());
            else opacity = Percent(word);
        }
        return new(name == "own", colour, lighter, opacity);
    }

    // Blends with warm white and cool black, because pure ones make colours dull.
    static Colour Lighten(Colour c, float share) => Mixed(c, new(1, 0.985f, 0.9f), share);
    static Colour Darken(Colour c, float share) => Mixed(c, new Vector3(0.09f, 0.09f, 0.234f) + c.Rgb * 0.12f, share);

    static Colour Mixed(Colour c, Vector3 with, float share)
    {
        var rgb = Vector3.Lerp(c.Rgb, with, share);
        return new(rgb.X, rgb.Y, rgb.Z, c.A);
    }

    static float Percent(string text) =>
        float.TryParse(text.TrimEnd('%'), NumberStyles.Float, CultureInfo.InvariantCulture, out float percent)
            ? percent / 100 : throw new FormatException($"'{text}' is not a share such as 40%");
}
