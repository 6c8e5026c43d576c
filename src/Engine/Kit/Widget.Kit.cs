using System.Numerics;

namespace Engine;

public partial class Widget
{
    /// <summary>In the order lower left, upper left, upper right, lower right.</summary>
    public Vector3[] LocalCorners => CornersOf(LocalRect);

    public Vector3[] WorldCorners => [.. LocalCorners.Select(Object.PointToWorld)];

    internal static Vector3[] CornersOf(Rect r) => [new(r.Min, 0), new(r.X, r.Max.Y, 0), new(r.Max, 0), new(r.Max.X, r.Y, 0)];
}
