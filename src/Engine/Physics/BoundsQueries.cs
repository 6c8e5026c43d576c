using System.Numerics;

namespace Engine;

static class BoundsQueries
{
    public static Bounds Grown(this in Bounds bounds, float by) => new(bounds.Min - new Vector3(by), bounds.Max + new Vector3(by));

    public static Bounds Moved(this in Bounds bounds, Vector3 by) => new(bounds.Min + by, bounds.Max + by);

    public static bool Meets(this in Bounds a, in Bounds b) =>
        a.Min.X <= b.Max.X && a.Min.Y <= b.Max.Y && a.Min.Z <= b.Max.Z && a.Max.X >= b.Min.X && a.Max.Y >= b.Min.Y && a.Max.Z >= b.Min.Z;

    /// <summary>Finds the distances at which a ray enters and leaves the box.</summary>
    public static bool Meets(this in Bounds bounds, Vector3 from, Vector3 direction, float length, out float enter, out float leave)
    {
        (enter, leave) = (0, length);
        for (int axis = 0; axis < 3; axis++)
        {
            if (direction[axis] == 0)
            {
                if (from[axis] < bounds.Min[axis] || from[axis] > bounds.Max[axis]) return false;
                continue;
            }
            float one = (bounds.Min[axis] - from[axis]) / direction[axis], other = (bounds.Max[axis] - from[axis]) / direction[axis];
            enter = MathF.Max(enter, MathF.Min(one, other));
            leave = MathF.Min(leave, MathF.Max(one, other));
        }
        return enter <= leave;
    }
}
