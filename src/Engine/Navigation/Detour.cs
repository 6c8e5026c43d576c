using System.Numerics;

namespace Engine;

/// <summary>
/// Changes the beginning of a path as somebody would who knows the land: along roads, not through plants, and round gaps that are too narrow
/// for a wide body. The map itself knows only where one can walk, and its paths bend between its rectangles. Lengths are in cells.
/// </summary>
sealed class Detour(NavMap map)
{
    const float lookAhead = 110, step = 3, partLength = 8, near = 0.1f;
    const int mostPlaces = 2500, reach = 64, side = 2 * reach + 1;

    /// <summary>How much longer a way counts through plants and between narrow things.</summary>
    const float throughPlants = 2, throughGap = 7;

    /// <summary>The search may miss a way that is easier by this share, and looks at far fewer places.</summary>
    const float haste = 1.2f;

    readonly record struct Place(int Rect, Vector2 At);

    /// <summary>A place of the search, in a grid round the start.</summary>
    struct Spot
    {
        public int Search, From;
        public Place Place;
        public float Cost, Effort;
        public bool IsDone;
    }

    readonly Spot[] spots = new Spot[side * side];
    readonly PriorityQueue<int, float> open = new();
    readonly List<(Place Place, float Cost)> way = [];
    readonly List<Vector3> corners = [];

    AreaMask areas;
    float width;
    int road, search;

    public NavMap Map => map;

    public void Lead(NavPath path, NavPlace start, NavFilter filter)
    {
        areas = filter.Areas;
        width = (filter.Width - 2 * NavMap.AgentRadius) / NavMap.Cell; // the map leaves that much free beside everything
        road = map.Kinds?.LayerOf(filter.Road) ?? -1;
        var first = new Place(start.Rect, map.ToCells(start.Point));
        if (FindEnd(path, first) is not var (end, corner) || !Search(first, end)) return;

        Shorten();
        corners.Clear();
        for (int i = 0; i + 1 < way.Count; i++) AddPart(way[i].Place, way[i + 1].Place.At);
        if (Vector2.Distance(end.At, map.ToCells(path.Corners[corner])) > near) corners.Add(map.OnSurface(end.Rect, end.At));
        path.Replace(corner, corners);
    }

    /// <summary>Straight parts have corners too, so that the path goes up and down with the ground.</summary>
    void AddPart(Place from, Vector2 to)
    {
        for (Place? here = from; here is { } place && Vector2.Distance(place.At, to) > near; here = Go(place, Toward(place.At, to, partLength)))
            corners.Add(map.OnSurface(place.Rect, place.At));
    }

    /// <summary>Finds the last place ahead on the path that has room, and the corner to which it goes on from there.</summary>
    (Place End, int Corner)? FindEnd(NavPath path, Place here)
    {
        (Place, int)? end = null;
        float gone = 0;
        for (int corner = 1; corner < path.Corners.Count && !path.IsLink(corner); corner++)
        {
            var to = map.ToCells(path.Corners[corner]);
            while (Vector2.Distance(here.At, to) > near)
            {
                if (gone > lookAhead || Go(here, Toward(here.At, to)) is not { } next) return end;

                here = next;
                gone += step;
                if (!IsNarrow(here) || corner == path.Corners.Count - 1) end = (here, corner);
            }
        }
        return end;
    }

    bool Search(Place from, Place to)
    {
        const int middle = reach * side + reach;

        search++;
        open.Clear();
        spots[middle] = new() { Search = search, From = -1, Place = from, Effort = EffortAt(from) };
        open.Enqueue(middle, 0);
        for (int left = mostPlaces; left > 0 && open.TryDequeue(out int key, out _);)
        {
            ref var here = ref spots[key];
            if (here.IsDone) continue;

            here.IsDone = true;
            left--;
            if (Vector2.Distance(here.Place.At, to.At) <= step && Go(here.Place, to.At) is not null)
            {
                way.Clear();
                way.Add((to, here.Cost + Vector2.Distance(here.Place.At, to.At) * here.Effort));
                for (; key >= 0; key = spots[key].From) way.Add((spots[key].Place, spots[key].Cost));
                way.Reverse();
                return true;
            }
            int x = key % side, z = key / side;
            if (x is 0 or side - 1 || z is 0 or side - 1) continue;

            for (int aside = -1; aside <= 1; aside++)
                for (int ahead = -1; ahead <= 1; ahead++)
                    Reach(key, key + ahead * side + aside, from.At + new Vector2(x + aside - reach, z + ahead - reach) * step, to.At);
        }
        return false;
    }

    void Reach(int from, int key, Vector2 at, Vector2 goal)
    {
        ref var here = ref spots[from];
        ref var next = ref spots[key];
        bool isKnown = next.Search == search;
        float stride = Vector2.Distance(here.Place.At, at);
        if (isKnown && (next.IsDone || next.Cost <= here.Cost + stride) || Go(here.Place, at) is not { } place) return;

        float effort = isKnown ? next.Effort : EffortAt(place), cost = here.Cost + stride * (here.Effort + effort) / 2;
        if (isKnown && next.Cost <= cost) return;

        next = new() { Search = search, From = from, Place = place, Cost = cost, Effort = effort };
        open.Enqueue(key, cost + Vector2.Distance(at, goal) * haste);
    }

    /// <summary>Leaves out all places that can be passed in a straight line as easily.</summary>
    void Shorten()
    {
        for (int i = 0; i + 2 < way.Count; i++)
        {
            int last = i + 1;
            while (last + 1 < way.Count && IsAsEasy(way[i], way[last + 1])) last++;
            way.RemoveRange(i + 1, last - i - 1);
        }
    }

    bool IsAsEasy((Place Place, float Cost) from, (Place Place, float Cost) to)
    {
        float most = to.Cost - from.Cost + near, effort = EffortAt(from.Place), cost = 0;
        for (var here = from.Place; Vector2.Distance(here.At, to.Place.At) > near;)
        {
            if (Go(here, Toward(here.At, to.Place.At)) is not { } next) return false;

            float nextEffort = EffortAt(next);
            cost += Vector2.Distance(here.At, next.At) * (effort + nextEffort) / 2;
            if (cost > most) return false;
            (here, effort) = (next, nextEffort);
        }
        return true;
    }

    /// <summary>The factor by which a way counts as longer than it is.</summary>
    float EffortAt(Place place)
    {
        float effort = 1;
        if (map.Kinds is { } kinds && !map.IsBuilt(place.Rect))
        {
            var at = map.ToWorld(place.At);
            if (road >= 0) effort += GroundKinds.besideRoad * (1 - kinds.ShareOf(road, at));
            if (kinds.HasPlants(at)) effort += throughPlants;
        }
        return IsNarrow(place) ? effort + throughGap : effort;
    }

    bool IsNarrow(Place place) => width > 0 && map.IsNarrow(place.Rect, place.At, width, areas);

    Place? Go(Place from, Vector2 to)
    {
        var (rect, at) = from;
        return map.Walk(ref rect, ref at, to, areas, slides: false) ? new(rect, at) : null;
    }

    static Vector2 Toward(Vector2 from, Vector2 to, float most = step)
    {
        float length = Vector2.Distance(from, to);
        return length <= most ? to : from + (to - from) * (most / length);
    }
}
