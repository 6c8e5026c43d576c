using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>What of it stands over a spot of ground.</summary>
readonly partial record struct Piece
{
    /// <summary>From where to where it fills the air over a spot, or within reach of it.</summary>
    public bool Fills(float x, float z, float reach, out float bottom, out float top) =>
        kind == Kind.Triangle ? TriangleFills(x, z, reach, out bottom, out top) : BoxFills(x, z, reach, out bottom, out top, out _);

    /// <summary>How high one would stand on it there, and how upright its surface faces. Rails and the like carry nobody.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool Carries(float x, float z, out float y, out float upward)
    {
        const float narrow = 0.3f;
        if (kind != Kind.Triangle)
        {
            var size = b + new Vector3(radius);
            int narrowSides = (size.X < narrow ? 1 : 0) + (size.Y < narrow ? 1 : 0) + (size.Z < narrow ? 1 : 0);
            return BoxFills(x, z, 0, out _, out y, out upward) && narrowSides < 2;
        }

        var across = Vector3.Cross(b - a, c - a);
        float longest = MathF.Sqrt(MathF.Max((b - a).LengthSquared(), MathF.Max((c - a).LengthSquared(), (c - b).LengthSquared())));
        upward = across.Normalised().Y;
        y = 0;
        if (upward <= 0 || across.Length() < narrow * longest || !IsOver(x, z)) return false;
        y = a.Y - ((x - a.X) * across.X + (z - a.Z) * across.Z) / across.Y;
        return true;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    bool BoxFills(float x, float z, float reach, out float bottom, out float top, out float upward)
    {
        var back = Quaternion.Conjugate(rotation);
        var from = Vector3.Transform(new(x - a.X, -a.Y, z - a.Z), back);
        var up = Vector3.Transform(Vector3.UnitY, back);
        (bottom, top, upward) = (float.MinValue, float.MaxValue, 1);
        var steepness = Vector3.Abs(up);
        int upAxis = steepness.Y >= steepness.X && steepness.Y >= steepness.Z ? 1 : steepness.X >= steepness.Z ? 0 : 2;
        for (int axis = 0; axis < 3; axis++)
        {
            float half = b[axis] + radius + (axis == upAxis ? 0 : reach);
            if (steepness[axis] < 1e-5f)
            {
                if (MathF.Abs(from[axis]) > half) return false;
                continue;
            }
            float one = (-half - from[axis]) / up[axis], other = (half - from[axis]) / up[axis];
            bottom = MathF.Max(bottom, MathF.Min(one, other));
            if (MathF.Max(one, other) < top) (top, upward) = (MathF.Max(one, other), steepness[axis]);
        }
        return bottom <= top;
    }

    /// <summary>Cuts the triangle down to the square around the spot.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    bool TriangleFills(float x, float z, float reach, out float bottom, out float top)
    {
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        (bottom, top) = (min.Y, max.Y);
        if (min.X > x + reach || max.X < x - reach || min.Z > z + reach || max.Z < z - reach) return false;
        if (min.X >= x - reach && max.X <= x + reach && min.Z >= z - reach && max.Z <= z + reach) return true; // it is smaller than the square

        (bottom, top) = (float.MaxValue, float.MinValue);
        Span<Vector3> corners = stackalloc Vector3[8], cut = stackalloc Vector3[8];
        (corners[0], corners[1], corners[2]) = (a, b, c);
        int count = 3;
        for (int side = 0; side < 4 && count > 0; side++)
        {
            int axis = side < 2 ? 0 : 2, sign = side % 2 == 0 ? 1 : -1;
            float limit = sign * (axis == 0 ? x : z) + reach;
            int kept = 0;
            for (int i = 0; i < count; i++)
            {
                var (here, next) = (corners[i], corners[(i + 1) % count]);
                float inside = limit - sign * here[axis], nextInside = limit - sign * next[axis];
                if (inside >= 0) cut[kept++] = here;
                if (inside >= 0 != nextInside >= 0) cut[kept++] = Vector3.Lerp(here, next, inside / (inside - nextInside));
            }
            cut[..kept].CopyTo(corners);
            count = kept;
        }
        foreach (var corner in corners[..count]) (bottom, top) = (MathF.Min(bottom, corner.Y), MathF.Max(top, corner.Y));
        return count > 0;
    }

    bool IsOver(float x, float z)
    {
        float ab = Side(a, b), bc = Side(b, c), ca = Side(c, a);
        return ab >= 0 && bc >= 0 && ca >= 0 || ab <= 0 && bc <= 0 && ca <= 0;

        float Side(Vector3 from, Vector3 to) => (to.X - from.X) * (z - from.Z) - (to.Z - from.Z) * (x - from.X);
    }
}
