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

    /// <summary>Keeps that far from everything it passes, or to the middle where there is less room.</summary>
    internal void KeepAway(NavMap map, AreaMask areas, float berth)
    {
        const float leastStep = 0.1f;

        float stride = MathF.Max(2, berth); // or it would step aside further than it comes ahead
        for (int i = 1; i < corners.Count; i++)
        {
            if (IsLink(i)) continue;
            if (Vector3.Distance(corners[i - 1], corners[i]) > 1.5f * stride
                && Walk(corners[i - 1], Numbers.Toward(corners[i - 1], corners[i], stride), out var between)) Insert(i, between);
            if (i + 1 == corners.Count || IsLink(i + 1)) continue;

            var right = Vector3.Cross(Vector3.UnitY, corners[i + 1] - corners[i - 1]).Normalised();
            float roomLeft = RoomAt(corners[i], -right), roomRight = RoomAt(corners[i], right);
            float step = MathF.Min(berth - MathF.Min(roomLeft, roomRight), MathF.Abs(roomRight - roomLeft) / 2);
            if (step < leastStep) continue;

            if (roomLeft > roomRight) step = -step;
            if (!Shift(i, right * step)) Shift(i, right * (step / 2));
        }

        float RoomAt(Vector3 place, Vector3 way)
        {
            Walk(place, place + way * (2 * berth), out var end);
            return ((end - place) with { Y = 0 }).Length();
        }

        bool Shift(int corner, Vector3 step)
        {
            if (!Walk(corners[corner], corners[corner] + step, out var place) || !Walk(place, corners[corner - 1], out _) || !Walk(place, corners[corner + 1], out _))
                return false;

            corners[corner] = place;
            return true;
        }

        bool Walk(Vector3 from, Vector3 to, out Vector3 end)
        {
            end = from;
            if (!map.Find(from, 1, areas, out var place)) return false;

            var (rect, cells) = (place.Rect, map.ToCells(place.Point));
            bool arrives = map.Walk(ref rect, ref cells, map.ToCells(to), areas, slides: false);
            end = map.OnSurface(rect, cells);
            return arrives;
        }
    }

    void Insert(int at, Vector3 corner)
    {
        corners.Insert(at, corner);
        for (int i = 0; i < links.Count; i++)
            if (links[i] >= at) links[i]++;
    }

    internal void CopyFrom(NavPath other)
    {
        Clear();
        corners.AddRange(other.corners);
        links.AddRange(other.links);
        Status = other.Status;
    }
}
