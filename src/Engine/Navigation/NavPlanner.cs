/*
 * Serves agents in the order they asked, with one search and one result path that they all share.
 * Ask and Step both lead to GoOn, which works on the first agent in the queue until the queue or
 * the budget of rectangles runs out. A search that is cut off stays in the fields and goes on at a
 * later call.
 */
namespace Engine;

/// <summary>Plans the paths of all agents one after the other, with a limited amount of work per frame.</summary>
sealed class NavPlanner
{
    const int rectsPerFrame = 2500;

    static readonly PerGame<NavPlanner> now = new(() => new NavPlanner(), lasting: true);

    readonly List<NavAgent> waiting = [];
    readonly NavPath found = new();
    PathSearch? search;
    System.Numerics.Vector3 goal;
    bool isSearching;
    int budget = rectsPerFrame;

    public static NavPlanner Now => now.Value;

    public void Ask(NavAgent agent)
    {
        if (!agent.IsPathPending) waiting.Add(agent);
        agent.IsPathPending = true;
        GoOn();
    }

    public void Forget(NavAgent agent)
    {
        if (!agent.IsPathPending) return;

        agent.IsPathPending = false;
        // Only the first agent can own the running search, so one that leaves from further back
        // does not disturb it.
        if (waiting[0] == agent) isSearching = false;
        waiting.Remove(agent);
    }

    public void Step()
    {
        budget = rectsPerFrame;
        GoOn();
    }

    void GoOn()
    {
        while (waiting.Count > 0 && budget > 0)
        {
            var agent = waiting[0];
            if (isSearching && search!.IsOutdated) isSearching = false;
            // If no search can begin, Finish has already taken the agent off the queue, so the
            // loop goes on with the next.
            if (!isSearching && !Begin(agent)) continue;
            if (!search!.GoOn(ref budget)) return;

            search.Finish(found);
            if (agent.berth > 0) found.KeepAway(search.Map, agent.areas, agent.berth);
            Finish(agent);
        }
    }

    /// <summary>Starts the search for an agent. Returns false if it needs none.</summary>
    bool Begin(NavAgent agent)
    {
        found.Clear();
        goal = agent.Destination;
        if (!Navigation.Ends(agent.Ground, goal, agent.areas, out var map, out var start, out var end))
        {
            Finish(agent);
            return false;
        }

        budget -= 5;
        if (search?.Map != map) search = new PathSearch(map);
        search.Begin(start, end, agent.areas);
        return isSearching = true;
    }

    void Finish(NavAgent agent)
    {
        isSearching = false;
        waiting.RemoveAt(0);
        // Cleared before the Ask below, which would otherwise not put the agent back in the queue.
        agent.IsPathPending = false;
        agent.Take(found);
        if (System.Numerics.Vector3.Distance(goal, agent.Destination) > 0.5f) Ask(agent); // its destination has changed since
    }
}
