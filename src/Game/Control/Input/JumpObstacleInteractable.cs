namespace PexloGames;

/// <summary>An obstacle that the player's mount jumps over after a click. Its children mark the start and the end of jumps.</summary>
public sealed class JumpObstacleInteractable : Component, IRaycastInteractable
{
    public void OnInteraction()
    {
        if (Game.LocalRider is not { } rider) return;

        var from = rider.Object.Position;
        var (start, end) = (Object, Object);
        float nearest = float.PositiveInfinity;
        foreach (var point in Object.Children)
        {
            float distance = Vector3.DistanceSquared(point.Position, from);
            if (distance < nearest) (nearest, start, end) = (distance, point, start);
            else end = point;
        }
        rider.Leap(start, end);
    }
}
