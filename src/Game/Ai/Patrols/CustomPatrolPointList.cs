namespace PexloGames;

/// <summary>One of the routes that a guard may walk.</summary>
[ContentRecord]
public sealed class CustomPatrolPointList
{
    public List<CustomPatrolPoint> customControlPointList = [];
}
