namespace PexloGames;

/// <summary>A point of a patrol route, with the direction to look and the time to stay.</summary>
public sealed class CustomPatrolPoint : Component
{
    public float waitTimeMin = 3, waitTimeMax = 5;

    /// <summary>Aligns the point with the slope below it.</summary>
    protected override void OnCreated() => Object.Add<RotateOnIncline>().runOnce = true;
}
