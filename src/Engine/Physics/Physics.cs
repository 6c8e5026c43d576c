using System.Numerics;

namespace Engine;

/// <summary>Queries for colliders. Only enabled colliders of active objects are found, at their current position.</summary>
public static class Physics
{
    sealed class Desk
    {
        public readonly List<Collider> Near = [], Found = [];
        public readonly List<Piece> Pieces = [];
        public readonly List<(Piece, Collider)> Parts = [];
    }

    static readonly PerGame<Desk> desk = new(() => new Desk(), lasting: true);

    public static Vector3 Gravity => new(0, -9.81f, 0);

    /// <summary>Finds the nearest hit of a ray. Surfaces on which it starts do not count, nor colliders that are not accepted.</summary>
    public static bool Ray(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity,
                           LayerMask? layers = null, TriggerRule triggers = TriggerRule.Usual, Predicate<Collider>? accepts = null)
    {
        hit = default;
        direction = direction.Normalised();
        if (direction == Vector3.Zero) return false;

        var near = desk.Value.Near;
        ColliderTree.Now.Find(origin, direction, near);
        bool meets = false;
        foreach (var collider in near)
        {
            if (!IsAsked(collider, layers, triggers) || accepts?.Invoke(collider) == false
                || !collider.Meets(origin, direction, length, out float distance, out var up))
                continue;
            hit = new(collider, origin + direction * distance, up, distance);
            length = distance;
            meets = true;
        }
        return meets;
    }

    /// <summary>Finds the first obstacle for a moving sphere. Colliders that it already touches do not count.</summary>
    public static bool Sweep(Vector3 centre, float radius, Vector3 way, out RayHit hit, LayerMask? layers = null, TriggerRule triggers = TriggerRule.Usual)
    {
        hit = default;
        var ball = Piece.RoundedBox(Vector3.Zero, Vector3.Zero, Quaternion.Identity, radius);
        var around = Bounds.Around(centre, new(radius * 2));
        around = around.With(new(around.Min + way, around.Max + way));
        float first = 1;
        foreach (ref readonly var part in PiecesIn(around, centre, layers, triggers))
        {
            if (!part.Piece.Stops(ball, way, out float share, out var point, out var normal) || share >= first) continue;
            first = share;
            hit = new(part.Collider, centre + point, normal, share * way.Length());
        }
        return first < 1;
    }

    /// <summary>The shortest movement that frees a sphere from the collider with the deepest overlap.</summary>
    public static Vector3 WayOut(Vector3 centre, float radius, LayerMask? layers = null, TriggerRule triggers = TriggerRule.Usual)
    {
        var ball = Piece.RoundedBox(Vector3.Zero, Vector3.Zero, Quaternion.Identity, radius);
        var wayOut = Vector3.Zero;
        foreach (ref readonly var part in PiecesIn(Bounds.Around(centre, new(radius * 2)), centre, layers, triggers))
        {
            var way = part.Piece.WayOutFor(ball);
            if (way.LengthSquared() > wayOut.LengthSquared()) wayOut = way;
        }
        return wayOut;
    }

    /// <summary>All shapes in a box, relative to a point.</summary>
    static ReadOnlySpan<(Piece Piece, Collider Collider)> PiecesIn(in Bounds box, Vector3 seenFrom, LayerMask? layers, TriggerRule triggers)
    {
        var near = desk.Value.Near;
        var pieces = desk.Value.Pieces;
        var parts = desk.Value.Parts;
        ColliderTree.Now.Find(box, near);
        parts.Clear();
        foreach (var collider in near)
        {
            if (!IsAsked(collider, layers, triggers)) continue;
            pieces.Clear();
            collider.AddPieces(pieces, box, seenFrom);
            foreach (var piece in pieces) parts.Add((piece, collider));
        }
        return System.Runtime.InteropServices.CollectionsMarshal.AsSpan(parts);
    }

    public static Collider[] OverlapSphere(Vector3 centre, float radius, LayerMask? layers = null) => [.. Overlaps(centre, radius, layers, TriggerRule.Usual)];

    /// <summary>Fills the array and returns the number of colliders. Those that do not fit are left out. Behind them it is empty.</summary>
    public static int OverlapSphere(Vector3 centre, float radius, Collider[] found, LayerMask? layers = null, TriggerRule triggers = TriggerRule.Usual)
    {
        var all = Overlaps(centre, radius, layers, triggers);
        int count = Math.Min(all.Count, found.Length);
        all.CopyTo(0, found, 0, count);
        Array.Clear(found, count, found.Length - count); // or it would keep areas in memory that were left
        return count;
    }

    /// <summary>The oldest colliders come first, so that the same query always has the same result.</summary>
    static List<Collider> Overlaps(Vector3 centre, float radius, LayerMask? layers, TriggerRule triggers)
    {
        var near = desk.Value.Near;
        var found = desk.Value.Found;
        var pieces = desk.Value.Pieces;
        var ball = Piece.RoundedBox(Vector3.Zero, Vector3.Zero, Quaternion.Identity, radius);
        var box = Bounds.Around(centre, new(radius * 2));
        ColliderTree.Now.Find(box, near);
        found.Clear();
        foreach (var collider in near)
            if (IsAsked(collider, layers, triggers) && Touches(ball, box, centre, collider, pieces)) found.Add(collider);
        found.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        return found;
    }

    /// <summary>True if a shape, relative to a point, overlaps a collider.</summary>
    internal static bool Touches(in Piece piece, in Bounds box, Vector3 seenFrom, Collider other, List<Piece> pieces)
    {
        if (other.SurelyTouches(piece, seenFrom)) return true;

        pieces.Clear();
        other.AddPieces(pieces, box, seenFrom);
        foreach (ref readonly var part in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(pieces))
            if (part.Touches(piece)) return true;
        return false;
    }

    static bool IsAsked(Collider collider, LayerMask? layers, TriggerRule triggers) =>
        (layers ?? LayerMask.Usual).Has(collider.Object.Layer) && !(triggers == TriggerRule.Ignore && collider.isTrigger);
}
