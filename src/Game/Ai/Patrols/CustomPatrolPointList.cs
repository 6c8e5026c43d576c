/*
 * Wraps one route, so that a SneakSection can list several.
 */
namespace PexloGames;

/// <summary>One patrol route.</summary>
[ContentRecord]
public sealed class CustomPatrolPointList
{
    public List<CustomPatrolPoint> customControlPointList = [];
}
