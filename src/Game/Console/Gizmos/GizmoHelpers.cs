/*
 * Builds a cylinder from two rings, half the height to either side of the middle along the turned
 * Y axis, and joins them with upright lines.
 */
namespace PexloGames;

/// <summary>Draws the outline of a cylinder for debugging.</summary>
public static class GizmoHelpers
{
    /// <summary>
    /// As 24 is a multiple of 4, each upright meets a corner of the rings.
    /// </summary>
    const int sides = 24, uprights = 4;

    /// <summary>The position is the cylinder's middle.</summary>
    public static void DrawWireCylinder(Vector3 position, Quaternion rotation, float radius, float height, Colour colour)
    {
        Vector3 axis = Vector3.Transform(Vector3.UnitY, rotation), half = axis * height / 2;
        Gizmos.DrawRing(position + half, axis, Spoke(0), sides, colour);
        Gizmos.DrawRing(position - half, axis, Spoke(0), sides, colour);
        for (int i = 0; i < uprights; i++) Gizmos.DrawLine(position + Spoke(i) - half, position + Spoke(i) + half, colour);

        Vector3 Spoke(int i) => Vector3.Transform(Vector3.UnitZ * radius, rotation * Turn.Yaw(360f * i / uprights));
    }
}
