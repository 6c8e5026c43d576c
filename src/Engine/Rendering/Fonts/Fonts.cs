using System.Text;

namespace Engine;

/// <summary>Measures text without drawing it, even without a window. All lengths are proportional to the font size.</summary>
public static class Fonts
{
    /// <summary>The height of capital letters above the baseline, for a size of 1.</summary>
    public const float CapitalHeight = 0.727f;

    /// <summary>The distance between two lines, for a size of 1.</summary>
    public const float LineHeight = 1.21f;

    /// <summary>The height above and below the baseline, for a size of 1.</summary>
    public const float Ascent = 0.96875f, Descent = LineHeight - Ascent;

    public static float Width(ReadOnlySpan<char> text, FontWeight weight, float size)
    {
        var font = FontFile.Of(weight);
        float width = 0;
        foreach (var letter in text.EnumerateRunes()) width += font.WidthOf(letter.Value);
        return width * size;
    }

    /// <summary>False if the font lacks a letter: nothing would be drawn in its place.</summary>
    public static bool CanShow(string text)
    {
        foreach (var letter in text.EnumerateRunes())
            if (!FontFile.Of(FontWeight.Regular).Has(letter.Value)) return false;
        return true;
    }

    public static float Width(Rune letter, FontWeight weight, float size) => FontFile.Of(weight).WidthOf(letter.Value) * size;
}
