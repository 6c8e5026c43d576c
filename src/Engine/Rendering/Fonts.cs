namespace Engine;

/// <summary>Measures words as they will be drawn, also where there is no window. All lengths grow with the size of the letters.</summary>
[Unfinished("guesses widths")]
public static class Fonts
{
    /// <summary>From the line on which the letters stand up to the top of a capital, for a size of 1.</summary>
    public const float CapitalHeight = 0.727f;

    /// <summary>From one line to the next, for a size of 1.</summary>
    public const float LineHeight = 1.21f;

    public static float Width(ReadOnlySpan<char> text, FontWeight weight, float size) => text.Length * 0.56f * size;
}
