/*
 * Replaces all points of the line by the given ones.
 */
using System.Numerics;

namespace Engine;

public partial class LineRenderer
{
    public void SetPoints(ReadOnlySpan<Vector3> to)
    {
        points.Clear();
        points.AddRange(to);
    }
}
