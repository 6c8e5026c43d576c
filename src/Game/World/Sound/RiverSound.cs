namespace PexloGames;

/// <summary>Keeps its sound at the point of a river that is nearest to the player.</summary>
public sealed class RiverSound : Component
{
    Vector3[] course = [];

    protected override void OnStarted()
    {
        var river = Object.GetAbove<River>()!;
        course = [.. Enumerable.Range(0, river.segments + 1).Select(i => river.Object.PointToWorld(river.spline.GetPoint(i / (float)river.segments)))];
    }

    protected override void LateTick()
    {
        if (Game.LocalRider is not { Object.Position: var listener }) return;

        var nearest = course[0];
        foreach (var place in course)
            if (Vector3.DistanceSquared(place, listener) < Vector3.DistanceSquared(nearest, listener)) nearest = place;
        Object.Position = nearest;
    }
}
