using System.Numerics;

namespace Engine;

public enum PathStatus { Complete, Partial, Invalid }

/// <summary>A path as a list of corners, including both ends. An instance can be used for many queries.</summary>
public sealed class NavPath
{
    readonly List<Vector3> corners = [];
    readonly List<int> links = []; // the indices of corners at the end of a link

    public PathStatus Status { get; internal set; } = PathStatus.Invalid;

    public IReadOnlyList<Vector3> Corners => corners;

    /// <summary>Fills the array and returns the number of corners that were copied.</summary>
    public int CopyCorners(Vector3[] to)
    {
        int count = Math.Min(corners.Count, to.Length);
        corners.CopyTo(0, to, 0, count);
        return count;
    }

    /// <summary>Becomes another path that goes on with those corners of a way that come from a certain one on.</summary>
    public void Join(NavPath beginning, List<Vector3> way, int from)
    {
        CopyFrom(beginning);
        for (int i = from; i < way.Count; i++) Add(way[i]);
    }

    public void Clear()
    {
        corners.Clear();
        links.Clear();
        Status = PathStatus.Invalid;
    }

    internal bool IsLink(int corner) => links.Contains(corner);

    internal void Add(Vector3 corner)
    {
        if (corners.Count == 0 || !corners[^1].Near(corner)) corners.Add(corner);
    }

    /// <summary>Adds an end. A path always has two, even if they are at the same point.</summary>
    internal void AddEnd(Vector3 end) => corners.Add(end);

    internal void AddLink(Vector3 end)
    {
        links.Add(corners.Count);
        corners.Add(end);
    }

    /// <summary>Puts other corners in place of those before one.</summary>
    internal void Replace(int before, IEnumerable<Vector3> with)
    {
        int left = corners.Count - before;
        corners.RemoveRange(0, before);
        corners.InsertRange(0, with);
        for (int i = 0; i < links.Count; i++) links[i] += corners.Count - left - before;
    }

    /// <summary>Passes what it goes round at a distance, or through the middle where there is less room.</summary>
    internal void KeepAway(NavMap map, AreaMask areas, float berth)
    {
        const float leastBend = 0.05f;

        for (int i = 1; i + 1 < corners.Count; i++)
        {
            var away = ((corners[i] - corners[i - 1]) with { Y = 0 }).Normalised() + ((corners[i] - corners[i + 1]) with { Y = 0 }).Normalised();
            if (away.Length() < leastBend || IsLink(i) || IsLink(i + 1)) continue;

            Vector2 before = map.ToCells(corners[i - 1]), here = map.ToCells(corners[i]), next = map.ToCells(corners[i + 1]), room = here;
            Walk(corners[i], map.ToCells(corners[i] + away.Normalised() * (2 * berth)), ref room);
            foreach (float share in (ReadOnlySpan<float>)[0.5f, 0.25f])
            {
                var (aside, end) = (Vector2.Lerp(here, room, share), here);
                if (Walk(corners[i], aside, ref end) is not { } place || Walk(place, before, ref end) is null || Walk(place, next, ref end) is null) continue;

                corners[i] = place;
                break;
            }
        }

        Vector3? Walk(Vector3 from, Vector2 to, ref Vector2 end)
        {
            if (!map.Find(from, 1, areas, out var place)) return null;

            int rect = place.Rect;
            end = map.ToCells(place.Point);
            return map.Walk(ref rect, ref end, to, areas, slides: false) ? map.OnSurface(rect, end) : null;
        }
    }

    internal void CopyFrom(NavPath other)
    {
        Clear();
        corners.AddRange(other.corners);
        links.AddRange(other.links);
        Status = other.Status;
    }
}
