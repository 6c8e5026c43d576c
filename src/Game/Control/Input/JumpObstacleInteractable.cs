namespace PexloGames;

/// <summary>An obstacle that the player's animal jumps over when it is tapped. Its children mark where jumps begin and end.</summary>
public sealed class JumpObstacleInteractable : Component, IRaycastInteractable
{
    MainViewNavigator? navigator;

    public void OnInteraction()
    {
        if (navigator.Alive()?.Player?.Object.Get<AnimalMovement>() is not { } jumper) return;

        var from = jumper.Object.Position;
        var (start, end) = (Object, Object);
        float nearest = float.PositiveInfinity;
        foreach (var point in Object.Children)
        {
            float distance = Vector3.DistanceSquared(point.Position, from);
            if (distance < nearest) (nearest, start, end) = (distance, point, start);
            else end = point;
        }
        jumper.JumpOverObstacle(start.Position, end.Position);
    }

    protected override void OnStarted() => navigator = Objects.First<MainViewNavigator>();
}
