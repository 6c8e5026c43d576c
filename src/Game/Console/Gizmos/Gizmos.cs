namespace PexloGames;

/// <summary>Draws lines over the finished picture for debugging. They last one frame.</summary>
public static class Gizmos
{
    const float width = 2;

    /// <summary>The part behind the camera is cut off.</summary>
    public static void DrawLine(Vector3 from, Vector3 to, Colour colour)
    {
        if (Camera.Main is not { } eye) return;

        float fromDepth = DepthOf(from), toDepth = DepthOf(to);
        if (fromDepth < 0 && toDepth < 0) return;

        if (fromDepth < 0) from = Vector3.Lerp(from, to, fromDepth / (fromDepth - toDepth));
        else if (toDepth < 0) to = Vector3.Lerp(to, from, toDepth / (toDepth - fromDepth));
        LineDrawer.DrawLine(eye.ToScreen(from).AsVector2(), eye.ToScreen(to).AsVector2(), colour, width);

        float DepthOf(Vector3 point) => Vector3.Dot(point - eye.Object.Position, eye.Object.Forward) - eye.near;
    }

    /// <summary>Draws a ring around the axis. The spoke is its first radius.</summary>
    public static void DrawRing(Vector3 centre, Vector3 axis, Vector3 spoke, int sides, Colour colour)
    {
        var step = Quaternion.CreateFromAxisAngle(axis.Normalised(), MathF.Tau / sides);
        for (int i = 0; i < sides; i++)
        {
            var next = Vector3.Transform(spoke, step);
            DrawLine(centre + spoke, centre + next, colour);
            spoke = next;
        }
    }

    public static void DrawWireSphere(Vector3 centre, float radius, Colour colour)
    {
        const int sides = 6;
        DrawRing(centre, Vector3.UnitX, Vector3.UnitY * radius, sides, colour);
        DrawRing(centre, Vector3.UnitY, Vector3.UnitZ * radius, sides, colour);
        DrawRing(centre, Vector3.UnitZ, Vector3.UnitX * radius, sides, colour);
    }
}
