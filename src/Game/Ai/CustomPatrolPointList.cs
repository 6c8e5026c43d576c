/*
 * Holds patrol points in a public list that starts empty.
 */
namespace PexloGames;

/// <summary>One route.</summary>
public sealed class CustomPatrolPointList
{
    public List<CustomPatrolPoint> customControlPointList = [];
}
