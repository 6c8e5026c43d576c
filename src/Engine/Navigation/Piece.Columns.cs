/*
 * Cuts a box or a triangle with the vertical line through a point of the ground and yields world
 * heights. Boxes are measured in their own frame, where the line is limited by three pairs of
 * faces. Triangles are clipped to a square that extends by reach to each side, and their plane
 * adds the heights at its corners; for the upper surface alone the plane is enough. The heights
 * only count when the result is true.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Finds the parts of a shape above a point of the ground.</summary>
readonly partial record struct Piece
{
    /// <summary>Finds the height range that the shape occupies above a point, or within a distance from it.</summary>
    public bool Fills(float x, float z, float reach, out float bottom, out float top) =>
        kind == Kind.Triangle ? TriangleFills(x, z, reach, out bottom, out top) : BoxFills(x, z, reach, out bottom, out top, out _);

    /// <summary>Finds the height of its upper surface and how level it is. Narrow shapes such as rails do not count.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public bool Carries(float x, float z, out float y, out float upward)
    {
        const float narrow = 0.3f;
        if (kind != Kind.Triangle)
        {
            // These are half sizes, so a side is narrow below 0.6 in full. With one narrow side
            // the box is a plate and still carries; with two it is a rail.
            var size = b + new Vector3(radius);
            int narrowSides = (size.X < narrow ? 1 : 0) + (size.Y < narrow ? 1 : 0) + (size.Z < narrow ? 1 : 0);
            return BoxFills(x, z, 0, out _, out y, out upward) && narrowSides < 2;
        }

        var across = Vector3.Cross(b - a, c - a);
        float longest = MathF.Sqrt(MathF.Max((b - a).LengthSquared(), MathF.Max((c - a).LengthSquared(), (c - b).LengthSquared())));
        upward = across.Normalised().Y;
        y = 0;
        // The length of the cross product is the longest side times the height above it, so
        // triangles less than 0.3 high are dropped. Those that face down or stand upright go
        // first, which also keeps across.Y above zero for the division.
        if (upward <= 0 || across.Length() < narrow * longest || !IsOver(x, z)) return false;
        y = a.Y - ((x - a.X) * across.X + (z - a.Z) * across.Z) / across.Y;
        return true;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    bool BoxFills(float x, float z, float reach, out float bottom, out float top, out float upward)
    {
        var back = Quaternion.Conjugate(rotation);
        // The point at world height 0, seen from the centre of the box. A step of t along up leads
        // to height t, so the limits below are world heights. The conjugate only undoes a rotation
        // of unit length.
        var from = Vector3.Transform(new(x - a.X, -a.Y, z - a.Z), back);
        var up = Vector3.Transform(Vector3.UnitY, back);
        (bottom, top, upward) = (float.MinValue, float.MaxValue, 1);
        var steepness = Vector3.Abs(up);
        int upAxis = steepness.Y >= steepness.X && steepness.Y >= steepness.Z ? 1 : steepness.X >= steepness.Z ? 0 : 2;
        for (int axis = 0; axis < 3; axis++)
        {
            // Reach widens the box sideways only. The axis nearest to the vertical keeps its size,
            // or the top would rise with reach.
            float half = b[axis] + radius + (axis == upAxis ? 0 : reach);
            if (steepness[axis] < 1e-5f)
            {
                // The line runs along these two faces, so it is between them at every height or at
                // none.
                if (MathF.Abs(from[axis]) > half) return false;
                continue;
            }
            // For an upright box with its centre at height 2 and a half height of 1, this gives
            // (-1 + 2) / 1 = 1 and (1 + 2) / 1 = 3.
            float one = (-half - from[axis]) / up[axis], other = (half - from[axis]) / up[axis];
            bottom = MathF.Max(bottom, MathF.Min(one, other));
            // The face that limits the line first from above is the surface, so its steepness is
            // the one to report: 1 if level.
            if (MathF.Max(one, other) < top) (top, upward) = (MathF.Max(one, other), steepness[axis]);
        }
        return bottom <= top;
    }

    /// <summary>Clips the triangle to the square around the point.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    bool TriangleFills(float x, float z, float reach, out float bottom, out float top)
    {
        var (min, max) = (Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c)));
        (bottom, top) = (min.Y, max.Y);
        if (min.X > x + reach || max.X < x - reach || min.Z > z + reach || max.Z < z - reach) return false;
        if (min.X >= x - reach && max.X <= x + reach && min.Z >= z - reach && max.Z <= z + reach) return true; // it is inside the square

        // The highest and lowest points inside are on its edges or above the corners of the square.
        (bottom, top) = (float.MaxValue, float.MinValue);
        Cut(a, b, x, z, reach, ref bottom, ref top);
        Cut(b, c, x, z, reach, ref bottom, ref top);
        Cut(c, a, x, z, reach, ref bottom, ref top);
        var across = Vector3.Cross(b - a, c - a);
        // Seen from above the triangle is nearly a line. Its edges already give the range, and the
        // division by across.Y would be useless.
        if (MathF.Abs(across.Y) < 1e-6f) return bottom <= top;

        for (int corner = 0; corner < 4; corner++)
        {
            float cornerX = x + (corner % 2 == 0 ? reach : -reach), cornerZ = z + (corner < 2 ? reach : -reach);
            if (!IsOver(cornerX, cornerZ)) continue;
            // Limited, because rounding errors are large for nearly vertical triangles.
            float y = Math.Clamp(a.Y - ((cornerX - a.X) * across.X + (cornerZ - a.Z) * across.Z) / across.Y, min.Y, max.Y);
            (bottom, top) = (MathF.Min(bottom, y), MathF.Max(top, y));
        }
        // The range started inverted, so it is still empty if no edge and no corner has added a
        // height.
        return bottom <= top;
    }

    /// <summary>Extends the height range by the part of an edge above the square.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void Cut(Vector3 from, Vector3 to, float x, float z, float reach, ref float bottom, ref float top)
    {
        var way = to - from;
        // Fractions of the edge. If it starts 3 before the point and runs 4 along x, a reach of 1
        // leaves 0.5 to 1; z can only shrink that.
        float enter = 0, leave = 1;
        if (!Narrow(from.X - x, way.X, reach, ref enter, ref leave) || !Narrow(from.Z - z, way.Z, reach, ref enter, ref leave)) return;

        float one = from.Y + way.Y * enter, other = from.Y + way.Y * leave;
        (bottom, top) = (MathF.Min(bottom, MathF.Min(one, other)), MathF.Max(top, MathF.Max(one, other)));
    }

    static bool Narrow(float from, float way, float reach, ref float enter, ref float leave)
    {
        // An edge that hardly moves along this axis is inside for its whole length or not at all.
        if (MathF.Abs(way) < 1e-9f) return MathF.Abs(from) <= reach;

        float one = (-reach - from) / way, other = (reach - from) / way;
        (enter, leave) = (MathF.Max(enter, MathF.Min(one, other)), MathF.Min(leave, MathF.Max(one, other)));
        return enter <= leave;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    bool IsOver(float x, float z)
    {
        // Accepts both windings, and points on an edge. Callers rule out upright triangles first,
        // as those would accept every point on their line.
        float ab = Side(a, b), bc = Side(b, c), ca = Side(c, a);
        return ab >= 0 && bc >= 0 && ca >= 0 || ab <= 0 && bc <= 0 && ca <= 0;

        float Side(Vector3 from, Vector3 to) => (to.X - from.X) * (z - from.Z) - (to.Z - from.Z) * (x - from.X);
    }
}
