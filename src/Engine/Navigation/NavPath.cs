using System.Numerics;

namespace Engine;

public enum PathStatus { Complete, Partial, Invalid }

/// <summary>A way from corner to corner, both ends included. Made once and used again and again.</summary>
public sealed class NavPath
{
    readonly List<Vector3> corners = [];

    public PathStatus Status { get; internal set; } = PathStatus.Invalid;

    internal List<Vector3> Corners => corners;

    /// <summary>Fills the array as far as it reaches and returns how many it took.</summary>
    public int CopyCorners(Vector3[] to)
    {
        int count = Math.Min(corners.Count, to.Length);
        corners.CopyTo(0, to, 0, count);
        return count;
    }

    public void Clear()
    {
        corners.Clear();
        Status = PathStatus.Invalid;
    }
}
