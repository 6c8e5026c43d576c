using System.Numerics;

namespace Engine;

/// <summary>Draws text and lines over everything for a single picture, for testers.</summary>
public static class Overlay
{
    static readonly PerGame<DrawList> list = new(() => new DrawList(), lasting: true);

    internal static DrawList List => list.Value;

    /// <summary>Starts at the upper left corner of the rectangle. Text that does not fit is cut off.</summary>
    public static void Text(Rect place, string text, float size, Colour colour)
    {
        List.Use(new DrawState { Clip = place });
        List.Add(new TextRun(text, new(place.X, place.Y + place.Height - size * Fonts.Ascent), FontWeight.Regular, size, colour));
        List.Use(new DrawState());
    }

    public static void Line(Vector2 from, Vector2 to, Colour colour, float width = 1)
    {
        var along = to - from;
        if (along == Vector2.Zero) return;

        var across = new Vector2(-along.Y, along.X) / along.Length() * (width / 2);
        List.Add([new(from + across, default, colour), new(to + across, default, colour), new(to - across, default, colour),
            new(from - across, default, colour)], [0, 1, 2, 0, 2, 3]);
    }
}
