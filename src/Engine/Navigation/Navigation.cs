using System.Numerics;

namespace Engine;

/// <summary>The type of agent that searches a path, and the areas that it may cross. All types use the same map.</summary>
/// <param name="Width">
/// A path for a wide body goes round the next gap that is too narrow for it, unless that is a long way, and rather over open ground than
/// through a thicket.
/// </param>
/// <param name="Road">The layer of a terrain that a path for a player follows where it leads his way. Beside it, the path avoids plants.</param>
public readonly record struct NavFilter(int AgentType, AreaMask Areas, float Width = 0, string Road = "");

/// <summary>Finds walkable points and paths between them.</summary>
public static partial class Navigation
{
    public const int AllAreas = -1;

    /// <summary>The greatest distance between the end of a path and the walkable ground.</summary>
    internal const float Reach = 3;

    static readonly PerGame<PathSearch?> search = new(() => null);
    static readonly PerGame<Detour?> detour = new(() => null);

    /// <summary>Finds the nearest walkable point. If there is none, the point is infinite.</summary>
    public static bool Sample(Vector3 point, out Vector3 nearest, float maxDistance, NavFilter filter)
    {
        nearest = new(float.PositiveInfinity);
        if (!IsFinite(point) || !NavWorld.Now.Find(point, maxDistance, filter.Areas, out _, out var place)) return false;

        nearest = place.Point;
        return true;
    }

    public static bool Sample(Vector3 point, out Vector3 nearest, float maxDistance, int areas = AllAreas) =>
        Sample(point, out nearest, maxDistance, new NavFilter(0, areas));

    /// <summary>Returns true if the path reaches the destination. Otherwise it may lead to the nearest reachable point.</summary>
    public static bool FindPath(Vector3 from, Vector3 to, NavPath path, NavFilter filter)
    {
        path.Clear();
        if (!Ends(from, to, filter.Areas, out var map, out var start, out var end)) return false;

        var here = search.Value is { } known && known.Map == map ? known : search.Value = new PathSearch(map);
        int unlimited = int.MaxValue;
        here.Begin(start, end, filter.Areas, filter.Width, filter.Road);
        here.GoOn(ref unlimited);
        here.Finish(path);
        if (filter.Width > 0 || filter.Road != "")
        {
            if (detour.Value?.Map != map) detour.Value = new Detour(map);
            detour.Value.Lead(path, start, filter);
        }
        return path.Status == PathStatus.Complete;
    }

    public static bool FindPath(Vector3 from, Vector3 to, NavPath path, int areas = AllAreas) => FindPath(from, to, path, new NavFilter(0, areas));

    /// <summary>Like <see cref="FindPath"/>, without the path itself. It is fast enough for hundreds of calls per frame.</summary>
    public static bool CanReach(Vector3 from, Vector3 to, NavFilter filter) =>
        Ends(from, to, filter.Areas, out var map, out var start, out var end) && map.AreConnected(start.Rect, end.Rect, filter.Areas);

    /// <summary>True if there is a straight walkable line between two points.</summary>
    public static bool IsStraight(Vector3 from, Vector3 to, AreaMask areas) => IsStraight(from, to, areas, out _);

    /// <summary>True if there is a straight walkable line to a point, or to the ground above or below it.</summary>
    /// <param name="reached">Where that line ends, on the ground. Infinite if it does not begin.</param>
    public static bool IsStraight(Vector3 from, Vector3 to, AreaMask areas, out Vector3 reached)
    {
        reached = new(float.PositiveInfinity);
        if (!IsFinite(from) || !IsFinite(to) || !NavWorld.Now.Find(from, Reach, areas, out var map, out var start)) return false;

        var (rect, cells) = (start.Rect, map.ToCells(start.Point));
        bool arrives = map.Walk(ref rect, ref cells, map.ToCells(to), areas, slides: false);
        reached = map.OnSurface(rect, cells);
        return arrives;
    }

    internal static bool Ends(Vector3 from, Vector3 to, AreaMask areas, out NavMap map, out NavPlace start, out NavPlace end)
    {
        map = null!;
        start = default;
        end = default;
        return IsFinite(from) && IsFinite(to) && NavWorld.Now.Find(from, Reach, areas, out map, out start) && map.Find(to, Reach, areas, out end);
    }

    internal static bool IsFinite(Vector3 point) => float.IsFinite(point.X) && float.IsFinite(point.Y) && float.IsFinite(point.Z);
}
