namespace PexloGames;

/// <summary>A place on a route, the way to look there, and how long to stay.</summary>
[Unfinished("there are no routes")]
public sealed class CustomPatrolPoint : Component
{
    public float waitTimeMin, waitTimeMax;
}
