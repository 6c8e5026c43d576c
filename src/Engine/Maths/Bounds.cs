using System.Numerics;

namespace Engine;

/// <summary>A box that is aligned with the world's axes.</summary>
public readonly record struct Bounds(Vector3 Min, Vector3 Max)
{
    public static Bounds Around(Vector3 centre, Vector3 size) => new(centre - size / 2, centre + size / 2);

    public static Bounds Of(ReadOnlySpan<Vector3> points)
    {
        if (points.IsEmpty) return default;

        var (min, max) = (points[0], points[0]);
        foreach (var point in points) (min, max) = (Vector3.Min(min, point), Vector3.Max(max, point));
        return new(min, max);
    }

    public Vector3 Centre => (Min + Max) / 2;
    public Vector3 Size => Max - Min;

    public bool Contains(Vector3 p) =>
        p.X >= Min.X && p.Y >= Min.Y && p.Z >= Min.Z && p.X <= Max.X && p.Y <= Max.Y && p.Z <= Max.Z;

    public Vector3 ClosestPoint(Vector3 to) => Vector3.Clamp(to, Min, Max);

    /// <summary>True if the line between two points touches the box, or a larger one with that margin.</summary>
    public bool IsCrossed(Vector3 from, Vector3 to, float margin) => this.Grown(margin).Meets(from, to - from, 1, out _, out _);

    /// <summary>Finds where a straight way enters and leaves the box, in lengths of the direction. It meets a side in which it lies.</summary>
    public bool Meets(Vector3 from, Vector3 direction, float length, out float enter, out float leave)
    {
        direction += Vector3.Zero; // turns -0 into 0, or it would leave before it enters
        Vector3 one = (Min - from) / direction, other = (Max - from) / direction;
        // 0 / 0, where the way lies in a side: it does not leave there.
        one = Vector3.ConditionalSelect(Vector3.IsNaN(one), new(float.NegativeInfinity), one);
        other = Vector3.ConditionalSelect(Vector3.IsNaN(other), new(float.PositiveInfinity), other);
        Vector3 enters = Vector3.MinNative(one, other), leaves = Vector3.MaxNative(one, other);
        enter = MathF.Max(MathF.Max(0, enters.X), MathF.Max(enters.Y, enters.Z));
        leave = MathF.Min(MathF.Min(length, leaves.X), MathF.Min(leaves.Y, leaves.Z));
        return enter <= leave;
    }

    /// <summary>The smallest box that contains both.</summary>
    public Bounds With(Bounds other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>The box around this one after a transformation.</summary>
    public Bounds Through(in Matrix4x4 transform)
    {
        var half = Size / 2;
        var reach = Vector3.Abs(new(transform.M11, transform.M12, transform.M13)) * half.X
                  + Vector3.Abs(new(transform.M21, transform.M22, transform.M23)) * half.Y
                  + Vector3.Abs(new(transform.M31, transform.M32, transform.M33)) * half.Z;
        var centre = Vector3.Transform(Centre, transform);
        return new(centre - reach, centre + reach);
    }
}
