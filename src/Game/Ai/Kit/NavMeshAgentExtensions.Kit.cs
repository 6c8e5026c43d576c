namespace PexloGames;

public static partial class NavMeshAgentExtensions
{
    /// <summary>The object with the shortest path. If several are equal, the first one.</summary>
    public static SceneObject? FindClosestDestination(this NavAgent navAgent, IReadOnlyList<SceneObject> gameObjects, NavPath navMeshPath, Vector3[] results)
    {
        var search = new Search(navAgent, navMeshPath, results);
        foreach (var thing in gameObjects) search.Look(thing);
        return search.Best;
    }
}
