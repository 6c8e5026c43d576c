using System.Numerics;

namespace Engine;

/// <summary>Links over gaps in the ground, and the regions of the map that are connected.</summary>
sealed partial class NavMap
{
    sealed class Regions
    {
        public int Version = -1;
        public int[] Of = [];
    }

    readonly Dictionary<AreaMask, Regions> regions = [];
    readonly Stack<int> toVisit = [];
    readonly List<NavCrossing> links = [];
    readonly List<(int From, int To, NavCrossing Crossing)> placedLinks = [];

    public IReadOnlyList<(int From, int To, NavCrossing Crossing)> Links => placedLinks;

    /// <summary>Finds the rectangles at both ends of all links.</summary>
    void PlaceLinks()
    {
        const float reach = 1.5f;
        foreach (var (from, _, _) in placedLinks) rects[from].HasLinks = false;
        placedLinks.Clear();
        foreach (var link in links)
        {
            if (!Find(link.Start, reach, Navigation.AllAreas, out var start) || !Find(link.End, reach, Navigation.AllAreas, out var end)) continue;
            placedLinks.Add((start.Rect, end.Rect, new(start.Point, end.Point, link.Area)));
            rects[start.Rect].HasLinks = true;
        }
    }

    public bool AreConnected(int one, int other, AreaMask areas)
    {
        var region = RegionsFor(areas);
        return region[one] == region[other];
    }

    /// <summary>The number of the region of each rectangle; 0 if these areas may not be crossed.</summary>
    int[] RegionsFor(AreaMask areas)
    {
        if (!regions.TryGetValue(areas, out var known)) regions.Add(areas, known = new());
        if (known.Version == Version) return known.Of;

        known.Version = Version;
        if (known.Of.Length < rects.Length) known.Of = new int[rects.Length];
        else Array.Clear(known.Of);
        int count = 0;
        for (int i = 0; i < RectCount; i++)
            if (known.Of[i] == 0 && rects[i].Right != 0 && areas.Has(rects[i].Area)) Spread(i, ++count, known.Of, areas);
        return known.Of;
    }

    /// <summary>Marks a connected region. One-way links join regions as well.</summary>
    void Spread(int from, int number, int[] region, AreaMask areas)
    {
        region[from] = number;
        toVisit.Push(from);
        while (toVisit.TryPop(out int here))
        {
            foreach (var edge in EdgesOf(here)) Visit(edge.To);
            if (!rects[here].HasLinks) continue;
            foreach (var (start, end, crossing) in placedLinks)
                if (start == here && areas.Has(crossing.Area)) Visit(end);
        }

        void Visit(int next)
        {
            if (region[next] != 0 || !areas.Has(rects[next].Area)) return;
            region[next] = number;
            toVisit.Push(next);
        }
    }
}

/// <summary>A link over a gap, in one direction.</summary>
readonly record struct NavCrossing(Vector3 Start, Vector3 End, int Area);
