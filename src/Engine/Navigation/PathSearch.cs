using System.Numerics;

namespace Engine;

/// <summary>
/// Finds the shortest path between rectangles of the map. A long search can be continued in later frames while the map does not change.
/// </summary>
sealed class PathSearch(NavMap map)
{
    /// <summary>How a rectangle was reached: through a link, or otherwise over its edge.</summary>
    struct Step
    {
        public int Search, From, Crossing;
        public bool IsDone;
        public float Cost;
        public Vector2 Entry;
        public NavEdge Edge;
    }

    /// <summary>For the sake of a road the search looks about more. It may miss a way that is better by this share.</summary>
    const float haste = 1.15f;

    readonly PriorityQueue<int, float> open = new();
    readonly List<int> way = [];
    readonly List<(Vector2 Left, Vector2 Right, int Rect)> doors = [];
    Step[] steps = new Step[WithRoom(map.RectCount)]; // from the start, or a player would notice his first long way
    int search, start, goal, version, road;
    Vector2 from, to;
    AreaMask areas;
    bool isPartial, isStraight;
    float room;

    public NavMap Map => map;

    /// <summary>True if the map has changed since the start, so that the search has to begin again.</summary>
    public bool IsOutdated => version != map.Version;

    /// <summary>Starts a search. If the destination cannot be reached, it finds the path to the nearest reachable point.</summary>
    /// <param name="width">A wide body takes a somewhat longer path if that leaves it more room.</param>
    /// <param name="road">The layer of the terrain along which the path may be somewhat longer.</param>
    public void Begin(NavPlace from, NavPlace to, AreaMask areas, float width = 0, string road = "")
    {
        const float roomToWidth = 3;

        (version, room) = (map.Version, roomToWidth * width / NavMap.Cell);
        this.road = road == "" ? -1 : map.Kinds?.LayerOf(road) ?? -1;
        this.from = map.ToCells(from.Point);
        this.to = map.ToCells(to.Point);
        start = from.Rect;
        goal = to.Rect;
        var (here, cells) = (start, this.from);
        isPartial = false;
        isStraight = map.Walk(ref here, ref cells, this.to, areas, slides: false) && here == goal;
        if (isStraight) return;

        isPartial = !map.AreConnected(from.Rect, to.Rect, areas);
        if (isPartial) to = map.NearestInRegion(from.Rect, to.Point, areas);

        goal = to.Rect;
        this.to = map.ToCells(to.Point);
        this.areas = areas;
        if (steps.Length < map.RectCount) Array.Resize(ref steps, WithRoom(map.RectCount));
        search++;
        open.Clear();
        steps[start] = new() { Search = search, From = -1, Entry = this.from, Crossing = -1 };
        open.Enqueue(start, 0);
    }

    /// <summary>Continues the search within a budget of rectangles. Returns true when it is finished.</summary>
    public bool GoOn(ref int budget)
    {
        if (isStraight) return true;
        while (budget-- > 0)
        {
            if (!open.TryDequeue(out int here, out _)) return true;
            ref var step = ref steps[here];
            if (step.IsDone) continue;
            step.IsDone = true;
            if (here == goal) return true;

            foreach (var edge in map.EdgesOf(here))
                if (areas.Has(map[edge.To].Area)) Reach(edge.To, here, Door(here, edge, step.Entry), edge, -1);
            if (map[here].HasLinks) CrossFrom(here, step.Entry);
        }
        return false;
    }

    void CrossFrom(int here, Vector2 entry)
    {
        for (int i = 0; i < map.Links.Count; i++)
        {
            var (begin, end, crossing) = map.Links[i];
            if (begin != here || !areas.Has(crossing.Area) || !areas.Has(map[end].Area)) continue;
            var (jump, landing) = (map.ToCells(crossing.Start), map.ToCells(crossing.End));
            Reach(end, here, landing, default, i, Vector2.Distance(entry, jump) + Vector2.Distance(jump, landing));
        }
    }

    void Reach(int next, int here, Vector2 entry, NavEdge edge, int crossing, float? length = null)
    {
        ref var step = ref steps[next];
        float cost = steps[here].Cost + (length ?? Vector2.Distance(steps[here].Entry, entry)) * Trouble(here, entry);
        if (step.Search == search && (step.IsDone || step.Cost <= cost)) return;

        step = new() { Search = search, From = here, Cost = cost, Entry = entry, Edge = edge, Crossing = crossing };
        open.Enqueue(next, cost + Vector2.Distance(entry, to) * (road >= 0 ? haste : 1));
    }

    /// <summary>The factor by which a path through a rectangle, from where it entered to a point, counts as longer than it is.</summary>
    float Trouble(int here, Vector2 until)
    {
        const float most = 0.6f;

        float trouble = 1;
        if (road >= 0 && !map.IsBuilt(here))
            trouble += GroundKinds.besideRoad * (1 - map.Kinds!.ShareOf(road, map.ToWorld((steps[here].Entry + until) / 2)));
        if (room <= 0) return trouble;

        ref readonly var rect = ref map[here];
        return trouble + most * Math.Max(0, 1 - Math.Min(rect.Right - rect.Left, rect.Far - rect.Near) / room);
    }

    /// <summary>The point at which a path crosses an edge: on the straight line to the destination, or as near to it as possible.</summary>
    Vector2 Door(int here, NavEdge edge, Vector2 entry)
    {
        ref readonly var rect = ref map[here];
        bool isAlongZ = edge.Side is NavSide.Left or NavSide.Right;
        float line = edge.Side switch { NavSide.Left => rect.Left, NavSide.Right => rect.Right, NavSide.Near => rect.Near, _ => rect.Far };
        var way = to - entry;
        float across = isAlongZ ? way.X : way.Y, along = isAlongZ ? way.Y : way.X, begin = isAlongZ ? entry.Y : entry.X;
        float share = across == 0 ? 0 : (line - (isAlongZ ? entry.X : entry.Y)) / across;
        float at = Math.Clamp(begin + along * Math.Clamp(share, 0, 1), edge.From, edge.Until);
        return isAlongZ ? new(line, at) : new(at, line);
    }

    /// <summary>Writes the shortest path through the rectangles that were found.</summary>
    public void Finish(NavPath path)
    {
        path.Clear();
        way.Clear();
        doors.Clear();
        if (isStraight)
        {
            path.Status = PathStatus.Complete;
            path.Add(map.OnSurface(start, from));
            DrawTight(path, from, to, goal);
            return;
        }
        if (steps[goal].Search != search) return;

        for (int rect = goal; rect >= 0; rect = steps[rect].From) way.Add(rect);
        way.Reverse();

        path.Status = isPartial ? PathStatus.Partial : PathStatus.Complete;
        path.Add(map.OnSurface(start, from));
        var begin = from;
        for (int i = 1; i < way.Count; i++)
        {
            ref var step = ref steps[way[i]];
            if (step.Crossing < 0)
            {
                doors.Add(Ends(way[i - 1], step.Edge));
                continue;
            }
            var crossing = map.Links[step.Crossing].Crossing;
            DrawTight(path, begin, map.ToCells(crossing.Start), way[i - 1]);
            path.AddLink(crossing.End);
            begin = map.ToCells(crossing.End);
            doors.Clear();
        }
        DrawTight(path, begin, to, goal);
    }

    /// <summary>The left and right end of an edge, in the direction of the path.</summary>
    (Vector2 Left, Vector2 Right, int Rect) Ends(int here, NavEdge edge)
    {
        const float aside = 0.1f;
        ref readonly var rect = ref map[here];
        float from = edge.From + aside, until = edge.Until - aside;
        return edge.Side switch
        {
            NavSide.Left => (new(rect.Left, from), new(rect.Left, until), edge.To),
            NavSide.Right => (new(rect.Right, until), new(rect.Right, from), edge.To),
            NavSide.Near => (new(until, rect.Near), new(from, rect.Near), edge.To),
            _ => (new(from, rect.Far), new(until, rect.Far), edge.To),
        };
    }

    /// <summary>Shortens the path so that it only bends at corners.</summary>
    void DrawTight(NavPath path, Vector2 begin, Vector2 end, int last)
    {
        doors.Add((end, end, last));
        var (apex, left, right) = (begin, begin, begin);
        int leftAt = 0, rightAt = 0;
        for (int i = 0; i < doors.Count; i++)
        {
            var (newLeft, newRight, _) = doors[i];
            if (Turn(apex, right, newRight) >= 0)
            {
                if (apex == right || Turn(apex, left, newRight) < 0) (right, rightAt) = (newRight, i);
                else
                {
                    i = Restart(left, leftAt);
                    continue;
                }
            }
            if (Turn(apex, left, newLeft) > 0) continue;
            if (apex == left || Turn(apex, right, newLeft) > 0) (left, leftAt) = (newLeft, i);
            else i = Restart(right, rightAt);
        }
        if (last == goal) path.AddEnd(map.OnSurface(last, end));
        else path.Add(map.OnSurface(last, end));

        int Restart(Vector2 corner, int at)
        {
            path.Add(map.OnSurface(doors[at].Rect, corner));
            (apex, left, right) = (corner, corner, corner);
            return leftAt = rightAt = at;
        }
    }

    /// <summary>Things that are carved out of the mesh divide its rectangles.</summary>
    static int WithRoom(int rects) => rects * 5 / 4;

    /// <summary>Positive if c is to the left of the line from a to b.</summary>
    static float Turn(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
}
