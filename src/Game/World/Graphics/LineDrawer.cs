namespace PexloGames;

/// <summary>Draws straight lines over the finished picture, for one frame.</summary>
public static partial class LineDrawer
{
    public static void DrawLine(Vector2 pointA, Vector2 pointB, Colour color, float width) => Overlay.Line(pointA, pointB, color, width);
}
