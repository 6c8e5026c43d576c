/*
 * Keeps the surfaces and obstacles of a game and applies the obstacles to the maps.
 * FollowObstacles gathers one box around everything that changed and has the maps carve that box
 * again with the full list of carvings, while CarveAll applies the same list to a map that was
 * just baked. Reading Maps can itself start a bake, which leads to CarveAll.
 */
using System.Numerics;

namespace Engine;

/// <summary>All maps of a game with their obstacles.</summary>
sealed class NavWorld
{
    static readonly PerGame<NavWorld> now = new(() => new NavWorld(), lasting: true);

    readonly List<NavCarving> carvings = [];
    readonly List<NavMap> maps = [];
    /// <summary>
    /// The area of forgotten obstacles, kept for the next FollowObstacles, which no longer finds
    /// them in the list.
    /// </summary>
    Bounds? freed;

    public static NavWorld Now => now.Value;

    public List<NavSurface> Surfaces { get; } = [];
    public List<NavObstacle> Obstacles { get; } = [];

    /// <summary>The maps of all surfaces that are ready.</summary>
    public List<NavMap> Maps
    {
        get
        {
            // The same list is refilled at each read, so a result must not be kept across another
            // one.
            maps.Clear();
            foreach (var surface in Surfaces)
                if (surface.IsAlive && surface.Map is { } map) maps.Add(map);
            return maps;
        }
    }

    /// <summary>Finds the nearest walkable place on any map.</summary>
    public bool Find(Vector3 point, float reach, AreaMask areas, out NavMap map, out NavPlace nearest)
    {
        map = null!;
        nearest = default;
        foreach (var candidate in Maps)
        {
            if (!candidate.Find(point, reach, areas, out var place)) continue;
            map = candidate;
            nearest = place;
            // Narrows the reach to the best distance so far, so a farther place on a later map
            // does not replace this one.
            reach = Vector3.Distance(point, place.Point);
        }
        return map is not null;
    }

    /// <summary>Updates the maps after obstacles were added, moved or removed.</summary>
    public void FollowObstacles()
    {
        var changed = freed;
        freed = null;
        foreach (var obstacle in Obstacles)
        {
            // Read first, because HasChanged overwrites it. Both areas count: the old one may be
            // walkable again, the new one no longer is.
            var before = obstacle.Carved;
            if (!obstacle.HasChanged()) continue;
            if (before is { } old) Add(old.Bounds);
            if (obstacle.Carved is { } carving) Add(carving.Bounds);
        }
        if (changed is not { } box) return;

        Collect();
        foreach (var map in Maps) map.Carve(carvings, box);

        void Add(Bounds bounds) => changed = changed is { } soFar ? soFar.With(bounds) : bounds;
    }

    public void Forget(NavObstacle obstacle)
    {
        Obstacles.Remove(obstacle);
        if (obstacle.Carved is { } carving) freed = freed is { } soFar ? soFar.With(carving.Bounds) : carving.Bounds;
    }

    /// <summary>Adds all obstacles to a new map.</summary>
    public void CarveAll(NavMap map)
    {
        Collect();
        foreach (var carving in carvings) map.Carve(carvings, carving.Bounds);
    }

    void Collect()
    {
        carvings.Clear();
        foreach (var obstacle in Obstacles)
            if (obstacle.Carved is { } carving) carvings.Add(carving);
    }
}
