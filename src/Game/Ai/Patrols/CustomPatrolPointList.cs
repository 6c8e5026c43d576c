namespace PexloGames;

/// <summary>One route.</summary>
[ContentRecord]
public sealed class CustomPatrolPointList
{
    public List<CustomPatrolPoint> customControlPointList = [];
}
