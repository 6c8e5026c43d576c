namespace PexloGames;

/// <summary>Draws marks for positions and directions, for debugging.</summary>
public static class GizmosExtended
{
    const float barbAngle = 45;

    public static void DrawCircle(Vector3 position, Vector3 up, float size, int divisions, Colour colour)
    {
        var across = Vector3.Transform(Vector3.UnitZ, Turn.FromTo(Vector3.UnitY, up));
        Gizmos.DrawRing(position, up, across * size, divisions, colour);
    }

    /// <summary>The arrowhead is flat unless the arrow points up or down.</summary>
    public static void DrawArrow(Vector3 from, Vector3 to, float arrowSize, Colour colour)
    {
        Gizmos.DrawLine(from, to, colour);
        var barb = (to - from).Normalised() * arrowSize;
        var axis = MathF.Abs(barb.Y) > barb.x0z().Length() ? Vector3.UnitZ : Vector3.UnitY;
        Gizmos.DrawLine(to, to - Vector3.Transform(barb, Turn.By(axis * barbAngle)), colour);
        Gizmos.DrawLine(to, to - Vector3.Transform(barb, Turn.By(axis * -barbAngle)), colour);
    }
}
