using System.Numerics;

namespace Engine;

/// <summary>
/// Leads a path for a wide body round the first gap that is too narrow for it, if there is another way nearby. The map itself is made for
/// narrow walkers. Lengths are in cells.
/// </summary>
sealed class Detour(NavMap map)
{
    const float lookAhead = 80, longest = 80, step = 2;
    const int mostPlaces = 4000, wideSteps = 3;

    readonly record struct Place(int Rect, Vector2 At);

    readonly Dictionary<(int X, int Z), (Place Here, (int, int) From, float Cost, bool IsDone)> places = [];
    readonly PriorityQueue<(int X, int Z), float> open = new();
    readonly List<Place> way = [];

    public NavMap Map => map;

    public void Lead(NavPath path, NavPlace start, AreaMask areas, float width)
    {
        width = (width - 2 * NavMap.AgentRadius) / NavMap.Cell; // the map leaves that much free beside everything
        var first = new Place(start.Rect, map.ToCells(start.Point));
        if (width <= 0 || FindGap(path, first, areas, width) is not var (after, corner) || !Search(first, after, areas, width)) return;

        Shorten(areas, width);
        path.Replace(corner, way.Select(place => map.OnSurface(place.Rect, place.At)));
    }

    /// <summary>Finds where the path has room again behind the first gap, and the corner to which it goes on from there.</summary>
    (Place After, int Corner)? FindGap(NavPath path, Place here, AreaMask areas, float width)
    {
        bool hadRoom = false, isBehind = false;
        float gone = 0;
        int wide = 0;
        for (int corner = 1; corner < path.Corners.Count; corner++)
        {
            if (path.IsLink(corner)) return null;

            var to = map.ToCells(path.Corners[corner]);
            while (Vector2.Distance(here.At, to) > 0.1f)
            {
                if (!isBehind && gone > lookAhead || Go(here, Toward(here.At, to), areas) is not { } next) return null;

                here = next;
                gone += step;
                bool isGap = map.IsNarrow(here.Rect, here.At, width, areas);
                isBehind |= isGap && hadRoom; // who stands in one already goes on
                hadRoom |= !isGap;
                wide = isGap ? 0 : wide + 1;
                if (isBehind && wide == wideSteps) return (here, corner);
            }
        }
        return null;
    }

    bool Search(Place from, Place to, AreaMask areas, float width)
    {
        float most = Vector2.Distance(from.At, to.At) + longest;
        places.Clear();
        open.Clear();
        places[default] = (from, default, 0, false);
        open.Enqueue(default, 0);
        while (open.TryDequeue(out var key, out float length) && length < most && places.Count < mostPlaces)
        {
            var here = places[key];
            if (here.IsDone) continue;

            places[key] = here with { IsDone = true };
            if (Vector2.Distance(here.Here.At, to.At) <= step && Go(here.Here, to.At, areas) is not null)
            {
                way.Clear();
                way.Add(to);
                for (; key != default; key = places[key].From) way.Add(places[key].Here);
                way.Add(from);
                way.Reverse();
                return true;
            }
            for (int x = -1; x <= 1; x++)
                for (int z = -1; z <= 1; z++)
                {
                    var beside = (key.X + x, key.Z + z);
                    float cost = here.Cost + new Vector2(x, z).Length() * step;
                    if (places.TryGetValue(beside, out var known) && known.Cost <= cost) continue;
                    if (Go(here.Here, from.At + new Vector2(beside.Item1, beside.Item2) * step, areas) is not { } next) continue;
                    if (map.IsNarrow(next.Rect, next.At, width, areas)) continue;

                    places[beside] = (next, key, cost, false);
                    open.Enqueue(beside, cost + Vector2.Distance(next.At, to.At));
                }
        }
        return false;
    }

    /// <summary>Leaves out all places that can be passed in a straight line.</summary>
    void Shorten(AreaMask areas, float width)
    {
        for (int i = 0; i + 2 < way.Count; i++)
        {
            int last = i + 1;
            while (last + 1 < way.Count && HasRoom(way[i], way[last + 1].At)) last++;
            way.RemoveRange(i + 1, last - i - 1);
        }

        bool HasRoom(Place from, Vector2 to)
        {
            while (Vector2.Distance(from.At, to) > 0.1f)
            {
                if (Go(from, Toward(from.At, to), areas) is not { } next || map.IsNarrow(next.Rect, next.At, width, areas)) return false;
                from = next;
            }
            return true;
        }
    }

    Place? Go(Place from, Vector2 to, AreaMask areas)
    {
        var (rect, at) = from;
        return map.Walk(ref rect, ref at, to, areas, slides: false) ? new(rect, at) : null;
    }

    static Vector2 Toward(Vector2 from, Vector2 to)
    {
        float length = Vector2.Distance(from, to);
        return length <= step ? to : from + (to - from) * (step / length);
    }
}
