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

    internal void CopyFrom(NavPath other)
    {
        Clear();
        corners.AddRange(other.corners);
        links.AddRange(other.links);
        Status = other.Status;
    }
}
