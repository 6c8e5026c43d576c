using System.Text;

namespace Engine;

/// <summary>Measures words as they will be drawn, also where there is no window. All lengths grow with the size of the letters.</summary>
public static class Fonts
{
    /// <summary>From the line on which the letters stand up to the top of a capital, for a size of 1.</summary>
    public const float CapitalHeight = 0.727f;

    /// <summary>From one line to the next, for a size of 1.</summary>
    public const float LineHeight = 1.21f;

    /// <summary>What stands above and below the line on which the letters stand, for a size of 1.</summary>
    public const float Ascent = 0.96875f, Descent = LineHeight - Ascent;

    public static float Width(ReadOnlySpan<char> text, FontWeight weight, float size)
    {
        var font = FontFile.Of(weight);
        float width = 0;
        foreach (var letter in text.EnumerateRunes()) width += font.WidthOf(letter.Value);
        return width * size;
    }

    public static float Width(Rune letter, FontWeight weight, float size) => FontFile.Of(weight).WidthOf(letter.Value) * size;

    public static bool Has(Rune letter) => FontFile.Of(FontWeight.Regular).Has(letter.Value);
}
