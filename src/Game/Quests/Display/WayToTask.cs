namespace PexloGames;

/// <summary>The way from the player to where his task leads him. The arrows and the map show the same one.</summary>
static class WayToTask
{
    const float targetReach = 2;

    /// <summary>The ground on which the player can walk.</summary>
    public static NavFilter? Ground => PlayerSpawner.instance?.playerManager?.navMeshAgent.CreateQueryFilter();

    /// <summary>Finds the shortest path that is wide enough for his mount. Returns false if there is none.</summary>
    /// <param name="goal">The walkable point nearest to the target.</param>
    public static bool Find(Rider rider, SceneObject target, NavPath path, out Vector3 goal)
    {
        goal = Navigation.Sample(target.Position, out var near, targetReach) ? near : target.Position;
        if (Ground is not { } ground) return false;

        float width = rider is { MountedDino: { } ridden, joyPawn.isFlying: false } ? 2 * Footprint.Of(ridden.Object).Radius : 0;
        Navigation.FindPath(rider.joyPawn.PlaceOnGround, goal, path, ground with { Width = width, Road = "Path" });
        return path.Status != PathStatus.Invalid;
    }
}
