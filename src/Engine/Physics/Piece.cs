/*
 * Answers questions about one convex shape: overlap, distance, sweep, ray hit and the push that
 * separates two shapes. Balls and triangles have short formulas of their own for some of these;
 * the rest goes to Jitter2's NarrowPhase, which sees a shape only through SupportMap and
 * GetCenter. Both sides of a question must be relative to the same point, since nothing here
 * converts between origins. The fields are readonly, so Moved and Grown return new values, which
 * share a hull's array of points.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A convex part of a collider. Spheres and capsules are boxes with round edges. Positions are relative to the point of the query, which
/// keeps the precision far away from the world's origin.
/// </summary>
readonly partial record struct Piece : ISupportMappable
{
    enum Kind { RoundedBox, Triangle, Hull }

    readonly Kind kind;
    readonly Vector3 a, b, c; // centre and half size of a box, corners of a triangle, or the origin of a hull
    readonly Quaternion rotation;
    readonly float radius;
    /// <summary>
    /// Set for a hull only, and null otherwise. The caller's array is kept, not copied, so a change
    /// to it affects each piece that was made from it.
    /// </summary>
    readonly Vector3[] points;

    Piece(Kind kind, Vector3 a, Vector3 b = default, Vector3 c = default, Quaternion rotation = default, float radius = 0, Vector3[]? points = null)
    {
        this.kind = kind;
        this.a = a;
        this.b = b;
        this.c = c;
        this.rotation = rotation;
        this.radius = radius;
        this.points = points!;
    }

    public static Piece RoundedBox(Vector3 middle, Vector3 half, Quaternion rotation, float radius) =>
        new(Kind.RoundedBox, middle, half, default, rotation, radius);
    public static Piece Triangle(Vector3 a, Vector3 b, Vector3 c) => new(Kind.Triangle, a, b, c);
    /// <summary>
    /// The points stay in their own coordinates and seenFrom is subtracted only from results, so
    /// one array serves queries from different places.
    /// </summary>
    public static Piece Hull(Vector3[] points, Vector3 seenFrom) => new(Kind.Hull, seenFrom, points: points);

    /// <summary>
    /// A hull stores its origin instead of its position, so it moves with the opposite sign: a
    /// point at 5 seen from 2 is at 3, and after a move by 1 it is seen from 1, at 4.
    /// </summary>
    public Piece Moved(Vector3 by) => kind == Kind.Triangle
        ? Triangle(a + by, b + by, c + by)
        : new(kind, kind == Kind.Hull ? a - by : a + by, b, c, rotation, radius, points);

    public Piece Grown(float by) => new(kind, a, b, c, rotation, radius + by, points);

    public Vector3 Middle => kind switch
    {
        Kind.RoundedBox => a,
        Kind.Triangle => (a + b + c) / 3,
        _ => Bounds.Of(points).Centre - a,
    };

    public Bounds Bounds
    {
        get
        {
            var around = kind switch
            {
                Kind.RoundedBox => Bounds.Around(Vector3.Zero, b * 2).Through(Matrix4x4.CreateFromQuaternion(rotation)),
                Kind.Triangle => new Bounds(Vector3.Min(a, Vector3.Min(b, c)), Vector3.Max(a, Vector3.Max(b, c))),
                _ => Bounds.Of(points),
            };
            var shift = kind switch { Kind.RoundedBox => a, Kind.Hull => -a, _ => Vector3.Zero };
            // The rounding reaches equally far in all directions, so the radius is added after the
            // rotation.
            return new(around.Min + shift - new Vector3(radius), around.Max + shift + new Vector3(radius));
        }
    }

    bool IsBall => kind == Kind.RoundedBox && b == Vector3.Zero;

    /// <summary>
    /// A ball is reduced to its middle, and the distance to that is compared with its radius.
    /// DistanceTo has already subtracted the radius of the other shape.
    /// </summary>
    public bool Touches(in Piece other)
    {
        if (other.IsBall) return DistanceTo(other.a) <= other.radius;
        if (IsBall) return other.DistanceTo(a) <= radius;
        // SupportMap already includes position and rotation, so the second shape gets none here.
        return NarrowPhase.Overlap(this, other, JQuaternion.Identity, JVector.Zero);
    }

    /// <summary>0 inside.</summary>
    public float DistanceTo(Vector3 point)
    {
        switch (kind)
        {
            case Kind.RoundedBox:
                // In the box's own axes, a clamp finds the closest point. With half size 1 and
                // radius 0.5, a point at x = 3 is 2 away from the inner box and 1.5 from the
                // surface.
                var local = Vector3.Transform(point - a, Quaternion.Conjugate(rotation));
                return MathF.Max(0, Vector3.Distance(local, Vector3.Clamp(local, -b, b)) - radius);
            case Kind.Triangle:
                return MathF.Max(0, Vector3.Distance(point, ClosestOnTriangle(point)) - radius);
            default:
                NarrowPhase.Distance(this, SupportPrimitives.CreatePoint(), JQuaternion.Identity, point, out _, out _, out _, out float distance);
                return distance;
        }
    }

    /// <summary>Finds the share of the way, from 0 to 1, at which a moving shape hits this one. Shapes that already overlap do not count.</summary>
    public bool Stops(in Piece moving, Vector3 way, out float share, out Vector3 point, out Vector3 normal)
    {
        bool meets = NarrowPhase.Sweep(this, moving, JQuaternion.Identity, JVector.Zero, way, out var p, out _, out var n, out share);
        (point, normal) = (p, n);
        // A share above 1 lies beyond the end of the way.
        return meets && share <= 1 && normal != Vector3.Zero;
    }

    /// <summary>The shortest movement that frees an overlapping shape.</summary>
    public Vector3 WayOutFor(in Piece other)
    {
        if (kind == Kind.Triangle && other.IsBall) // walls and piles are made of many, and this is far quicker
        {
            // The push leads from the closest point to the ball's middle, on either side of the
            // triangle. A ball of radius 0.5 at distance 0.3 lacks 0.2, so away is scaled by 0.2 /
            // 0.3. If the middle is almost on the triangle, away gives no reliable direction, and
            // the general search below decides.
            var away = other.a - ClosestOnTriangle(other.a);
            float distance = away.Length(), missing = other.radius + radius - distance;
            if (missing <= 0) return Vector3.Zero;
            if (distance > 1e-4f) return away * (missing / distance);
        }
        bool overlaps = NarrowPhase.Collision(this, other, JQuaternion.Identity, JVector.Zero, out _, out _, out var normal, out float depth);
        return overlaps && depth > 0 ? (Vector3)normal * depth : Vector3.Zero;
    }

    /// <summary>The direction must have length 1. Rays from inside do not count, and triangles are hit only from the front.</summary>
    public bool Meets(Vector3 from, Vector3 direction, out float distance, out Vector3 normal)
    {
        if (kind == Kind.Triangle) return TriangleMeets(from, direction, out distance, out normal);

        bool meets = NarrowPhase.RayCast(this, from, direction, out distance, out var n);
        normal = n;
        return meets && normal != Vector3.Zero;
    }

    bool TriangleMeets(Vector3 from, Vector3 direction, out float distance, out Vector3 normal)
    {
        var (ab, ac, toFrom) = (b - a, c - a, from - a);
        var across = Vector3.Cross(ab, ac);
        // Positive only if the ray runs against the normal, so rays from behind or along the plane
        // fail the check below. Dividing before that check cannot throw with floats, but distance
        // has a meaning only if the method returns true.
        float against = -Vector3.Dot(direction, across);
        distance = Vector3.Dot(toFrom, across) / against;
        normal = across.Normalised();
        if (against <= 1e-12f || distance <= 0) return false;

        var turned = Vector3.Cross(toFrom, direction);
        // The weights of b and c, still multiplied by against, which saves divisions. A ray down
        // from (0.25, 2, 0.25) onto (0, 0, 0), (0, 0, 1), (1, 0, 0) has against 1, distance 2 and
        // both weights 0.25, so it hits.
        float v = Vector3.Dot(ac, turned), w = -Vector3.Dot(ab, turned);
        float slack = against * 1e-5f; // so that a ray on the edge between two triangles hits at least one of them
        return v >= -slack && w >= -slack && v + w <= against + slack;
    }

    /// <summary>
    /// Rules out the corners first, then the edges, and what is left lies above or below the
    /// inside. The order matters, since each later case relies on the earlier ones having failed.
    /// </summary>
    Vector3 ClosestOnTriangle(Vector3 p)
    {
        var (ab, ac, ap) = (b - a, c - a, p - a);
        float d1 = Vector3.Dot(ab, ap), d2 = Vector3.Dot(ac, ap);
        if (d1 <= 0 && d2 <= 0) return a;

        var bp = p - b;
        float d3 = Vector3.Dot(ab, bp), d4 = Vector3.Dot(ac, bp);
        if (d3 >= 0 && d4 <= d3) return b;

        var cp = p - c;
        float d5 = Vector3.Dot(ab, cp), d6 = Vector3.Dot(ac, cp);
        if (d6 >= 0 && d5 <= d6) return c;

        // Each value is zero on its edge and grows towards the opposite corner, so onAb is the
        // weight of c and onAc that of b. That is why the last line pairs them crosswise. For (0,
        // 0, 0), (4, 0, 0), (0, 4, 0) and p = (1, 1, 5) they are 64, 64 and 128, which gives (1,
        // 1, 0).
        float onAb = d1 * d4 - d3 * d2, onAc = d5 * d2 - d1 * d6, onBc = d3 * d6 - d5 * d4;
        if (onAb <= 0 && d1 >= 0 && d3 <= 0) return a + ab * (d1 / (d1 - d3));
        if (onAc <= 0 && d2 >= 0 && d6 <= 0) return a + ac * (d2 / (d2 - d6));
        if (onBc <= 0 && d4 >= d3 && d5 >= d6) return b + (c - b) * ((d4 - d3) / (d4 - d3 + d5 - d6));
        return a + (ab * onAc + ac * onAb) / (onAb + onAc + onBc);
    }

    void ISupportMappable.SupportMap(in JVector direction, out JVector result)
    {
        Vector3 d = direction, farthest;
        switch (kind)
        {
            case Kind.RoundedBox:
                var local = Vector3.Transform(d, Quaternion.Conjugate(rotation));
                // Each half size takes the sign of the local direction, which selects a corner:
                // (1, 2, 3) with (0.5, -1, 4) gives (1, -2, 3).
                farthest = a + Vector3.Transform(Vector3.CopySign(b, local), rotation);
                break;
            case Kind.Triangle:
                float da = Vector3.Dot(a, d), db = Vector3.Dot(b, d), dc = Vector3.Dot(c, d);
                farthest = da > db ? da > dc ? a : c : db > dc ? b : c;
                break;
            default:
                farthest = points[0];
                foreach (var point in points)
                    if (Vector3.Dot(point, d) > Vector3.Dot(farthest, d)) farthest = point;
                // The origin is the same for all points and cannot change which is farthest, so
                // one subtraction at the end is enough.
                farthest -= a;
                break;
        }
        result = radius == 0 ? farthest : farthest + d.Normalised() * radius;
    }

    void ISupportMappable.GetCenter(out JVector point) => point = Middle;
}
