namespace PexloGames;

/// <summary>A place on a route, the way to look there, and how long to stay.</summary>
public sealed class CustomPatrolPoint : Component
{
    public float waitTimeMin = 3, waitTimeMax = 5;

    /// <summary>It lies on the slope.</summary>
    protected override void OnCreated() => Object.Add<RotateOnIncline>().runOnce = true;
}
