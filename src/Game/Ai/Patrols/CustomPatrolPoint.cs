namespace PexloGames;

/// <summary>A place on a route, the way to look there, and how long to stay.</summary>
public sealed class CustomPatrolPoint : Component
{
    public float waitTimeMin = 3, waitTimeMax = 5;

    /// <summary>Lays it flat on the slope below.</summary>
    protected override void OnCreated() => Object.Add<RotateOnIncline>().runOnce = true;
}
