/*
 * Computes with axis-aligned boxes and returns new ones; growing moves both sides of each axis by
 * the margin, and boxes that merely touch count as meeting.
 */
using System.Numerics;

namespace Engine;

static class BoundsQueries
{
    public static Bounds Grown(this in Bounds bounds, float by) => new(bounds.Min - new Vector3(by), bounds.Max + new Vector3(by));

    public static Bounds Moved(this in Bounds bounds, Vector3 by) => new(bounds.Min + by, bounds.Max + by);

    public static bool Meets(this in Bounds a, in Bounds b) =>
        a.Min.X <= b.Max.X && a.Min.Y <= b.Max.Y && a.Min.Z <= b.Max.Z && a.Max.X >= b.Min.X && a.Max.Y >= b.Min.Y && a.Max.Z >= b.Min.Z;
}
