/*
 * Measures paths and finds the destination with the shortest one. The corners of a path are copied
 * into a buffer that grows until they fit, and the lengths are summed from it. A Search remembers
 * the best object between calls to Look, which lets the coroutine spread the work over frames and
 * report through a callback. One NavPath serves the whole search, so nobody else may use it until
 * the search ends.
 */
namespace PexloGames;

/// <summary>Measures and compares paths on the navigation mesh.</summary>
public static partial class NavMeshAgentExtensions
{
    const int examinedPerFrame = 6;

    public static void ResetPathIfEnabled(this NavAgent? navAgent)
    {
        if (navAgent.Alive() is { IsOnMesh: true } agent) agent.ResetPath();
    }

    public static NavFilter CreateQueryFilter(this NavAgent navMeshAgent) => new(navMeshAgent.agentType, navMeshAgent.areas);

    /// <summary>
    /// The sum of the squared lengths of all parts. It is smaller for a path with many short parts, so use the plain length to compare
    /// paths. The buffer grows if necessary.
    /// </summary>
    public static float TotalSquaredPathLength(this NavPath navMeshPath, ref Vector3[] results)
    {
        int count = navMeshPath.GetCornersNonAllocExtended(ref results);
        float sum = 0;
        // A straight way of 4 gives 16 as one part, but only 4 as four parts of 1.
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
        // Doubling a length of zero would stay at zero and never end the loop.
        if (results.Length == 0) results = new Vector3[1];
        // A full buffer may have cut the path short, so copying is repeated at double size until a
        // place stays free. With 3 corners and 2 places, the second try has 4 places and returns
        // 3.
        int count;
        while ((count = navMeshPath.CopyCorners(results)) == results.Length) results = new Vector3[2 * results.Length];
        return count;
    }

    /// <summary>Like <see cref="FindClosestDestination"/>, but spread over several frames.</summary>
    public static IEnumerator<Wait> FindClosestDestinationCoroutine(this NavAgent navAgent, IReadOnlyList<SceneObject> gameObjects,
        NavPath navMeshPath, Vector3[] results, Action<SceneObject?> ReturnAction)
    {
        var search = new Search(navAgent, navMeshPath, results);
        for (int i = 0; i < gameObjects.Count; i++)
        {
            // Pauses before index 6, 12 and so on, but not before the first object.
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
            var here = agent.Object.Get<JoyPawn>()?.PlaceOnGround ?? agent.Object.Position;
            // Objects that are gone or have no path are skipped, so Best stays null if none
            // qualifies.
            if (!thing.IsAlive || !Navigation.FindPath(here, thing.Position, path, filter)) return;

            // A grown buffer is kept for the next object, but the caller's own array variable is
            // not replaced.
            float length = path.PathLength(ref corners);
            if (length < shortest) (Best, shortest) = (thing, length);
            path.Clear();
        }
    }
}
