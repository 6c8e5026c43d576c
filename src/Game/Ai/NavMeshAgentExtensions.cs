namespace PexloGames;

/// <summary>How long a way over the navigation mesh is, and where it leads.</summary>
public static class NavMeshAgentExtensions
{
    const int examinedPerFrame = 6;

    public static void ResetPathIfEnabled(this NavAgent? navAgent)
    {
        if (navAgent.Alive() is { IsOnMesh: true } agent) agent.ResetPath();
    }

    public static NavFilter CreateQueryFilter(this NavAgent navMeshAgent) => new(navMeshAgent.agentType, navMeshAgent.areas);

    /// <summary>The squares of its legs, added up. A way of many short legs seems short: to compare ways, take their length. The buffer grows as needed.</summary>
    public static float TotalSquaredPathLength(this NavPath navMeshPath, ref Vector3[] results)
    {
        int count = navMeshPath.GetCornersNonAllocExtended(ref results);
        float sum = 0;
        for (int i = 1; i < count; i++) sum += Vector3.DistanceSquared(results[i - 1], results[i]);
        return sum;
    }

    public static float PathLength(this NavPath navMeshPath, ref Vector3[] results)
    {
        int count = navMeshPath.GetCornersNonAllocExtended(ref results);
        float sum = 0;
        for (int i = 1; i < count; i++) sum += Vector3.Distance(results[i - 1], results[i]);
        return sum;
    }

    public static int GetCornersNonAllocExtended(this NavPath navMeshPath, ref Vector3[] results)
    {
        if (results.Length == 0) results = new Vector3[1];
        int count;
        while ((count = navMeshPath.CopyCorners(results)) == results.Length) results = new Vector3[2 * results.Length];
        return count;
    }

    /// <summary>The one with the shortest way. Of equal ones, the first.</summary>
    public static SceneObject? FindClosestDestination(this NavAgent navAgent, IReadOnlyList<SceneObject> gameObjects, NavPath navMeshPath, Vector3[] results)
    {
        var search = new Search(navAgent, navMeshPath, results);
        foreach (var thing in gameObjects) search.Look(thing);
        return search.Best;
    }

    /// <summary>As FindClosestDestination, but it tries only a few places in each frame.</summary>
    public static IEnumerator<Wait> FindClosestDestinationCoroutine(this NavAgent navAgent, IReadOnlyList<SceneObject> gameObjects, NavPath navMeshPath, Vector3[] results, Action<SceneObject?> ReturnAction)
    {
        var search = new Search(navAgent, navMeshPath, results);
        for (int i = 0; i < gameObjects.Count; i++)
        {
            if (i > 0 && i % examinedPerFrame == 0) yield return Wait.NextFrame;
            search.Look(gameObjects[i]);
        }
        ReturnAction(search.Best);
    }

    sealed class Search(NavAgent agent, NavPath path, Vector3[] corners)
    {
        readonly NavFilter filter = agent.CreateQueryFilter();
        float shortest = float.PositiveInfinity;

        public SceneObject? Best { get; private set; }

        public void Look(SceneObject thing)
        {
            if (!thing.IsAlive || !Navigation.FindPath(agent.Object.Position, thing.Position, path, filter)) return;

            float length = path.PathLength(ref corners);
            if (length < shortest) (Best, shortest) = (thing, length);
            path.Clear();
        }
    }
}
