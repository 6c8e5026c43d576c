/*
 * Fills in white and a width of 1 where the caller leaves out colour or width, and reduces a
 * rectangle to two opposite corners, before the overload with all values draws.
 */
namespace PexloGames;

public static partial class LineDrawer
{
    public static void DrawLine(Vector2 pointA, Vector2 pointB) => DrawLine(pointA, pointB, Colour.White, 1);
    public static void DrawLine(Vector2 pointA, Vector2 pointB, Colour color) => DrawLine(pointA, pointB, color, 1);
    public static void DrawLine(Vector2 pointA, Vector2 pointB, float width) => DrawLine(pointA, pointB, Colour.White, width);

    /// <summary>Draws the diagonal of the rectangle.</summary>
    public static void DrawLine(Rect rect) => DrawLine(rect, Colour.White, 1);
    public static void DrawLine(Rect rect, Colour color) => DrawLine(rect, color, 1);
    public static void DrawLine(Rect rect, float width) => DrawLine(rect, Colour.White, width);
    /// <summary>
    /// A rectangle at (10, 20) with the size 30 by 40 gives a line from (10, 20) to (40, 60).
    /// </summary>
    public static void DrawLine(Rect rect, Colour color, float width) =>
        DrawLine(new(rect.X, rect.Y), new(rect.X + rect.Width, rect.Y + rect.Height), color, width);
}
