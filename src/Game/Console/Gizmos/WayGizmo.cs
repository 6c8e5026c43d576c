/*
 * Draws whichever of two components its object has: the points of a DrawNavPath, or the ends and
 * patrol routes of a SneakSection. It repeats this each frame, as the lines do not last.
 */
namespace PexloGames;

/// <summary>Shows the start, the end and the patrol routes of a mission, or the points of the player's guiding line.</summary>
public sealed class WayGizmo : Component
{
    const float pointRadius = 0.5f, arrowLength = 2, arrowSize = 0.5f, linePointRadius = 0.05f;

    protected override void LateTick()
    {
        // The colour runs from red towards yellow along the path: with 4 points, green is 0, 0.25,
        // 0.5 and 0.75.
        if (Object.Get<DrawNavPath>() is { } path)
            for (int i = 0; i < path.Points.Count; i++) Gizmos.DrawWireSphere(path.Points[i], linePointRadius, new(1, (float)i / path.Points.Count, 0));
        if (Object.Get<SneakSection>() is not { } section) return;

        GizmosExtended.DrawArrow(section.Starts[0].Object.Position, section.endPos.Object.Position, arrowSize, Colour.White);
        foreach (var route in section.dinoPatrolPointsList) Draw(route.customControlPointList);
    }

    static void Draw(List<CustomPatrolPoint> route)
    {
        for (int i = 0; i < route.Count; i++)
        {
            var point = route[i].Object;
            Gizmos.DrawWireSphere(point.Position, pointRadius, Colour.White);
            GizmosExtended.DrawArrow(point.Position, point.Position + point.Forward * arrowLength, arrowSize, Colour.White);
            // The remainder closes the route: of three points, index 2 leads back to 0.
            if (route.Count > 1) Gizmos.DrawLine(point.Position, route[(i + 1) % route.Count].Object.Position, Colour.White);
        }
    }
}
