/*
 * Keeps the obstacles near a mover as convex pieces and tests shapes against them. Look must run
 * first: the other methods read the list that it fills, until the next Look replaces it. Their
 * shapes and points must be relative to the same starting point, and obstacles outside the box
 * given to Look are not considered. Bounds are compared first, to skip the costlier geometry.
 */
using System.Numerics;

namespace Engine;

/// <summary>The solid objects around something that is about to move, relative to its starting point.</summary>
sealed class Surroundings
{
    public readonly record struct Hit(float Share, Vector3 Point, Vector3 Normal, Collider Collider);

    readonly record struct Part(Piece Piece, Bounds Bounds, Collider Collider);

    readonly List<Collider> near = [];
    readonly List<Piece> pieces = [];
    readonly List<Part> parts = [];

    /// <summary>Collects all obstacles, without triggers and without the mover's own colliders.</summary>
    public void Look(SceneObject mover, in Bounds box, Vector3 from)
    {
        parts.Clear();
        ColliderTree.Now.Find(box, near);
        foreach (var collider in near)
        {
            if (collider.isTrigger || BelongsTo(collider.Object, mover)) continue;
            pieces.Clear();
            collider.AddPieces(pieces, box, from);
            foreach (var piece in pieces) parts.Add(new(piece, piece.Bounds, collider));
        }
    }

    /// <summary>Finds the first obstacle on the way of a shape.</summary>
    public bool Stops(in Piece shape, Vector3 way, out Hit first)
    {
        // Share 1 is the whole way, so only hits before its end count, and of equal shares the
        // earlier part stays. Without a hit, Collider is null.
        first = new Hit(1, default, default, null!);
        bool stops = false;
        var bounds = shape.Bounds;
        var swept = bounds.With(new(bounds.Min + way, bounds.Max + way));
        foreach (var part in parts)
        {
            if (!part.Bounds.Meets(swept) || !part.Piece.Stops(shape, way, out float share, out var point, out var normal) || share >= first.Share) continue;
            first = new(share, point, normal, part.Collider);
            stops = true;
        }
        return stops;
    }

    /// <summary>The shortest movement that frees a shape from all obstacles.</summary>
    public Vector3 WayOutFor(in Piece shape)
    {
        const int mostPushes = 4;
        var way = Vector3.Zero;
        for (int i = 0; i < mostPushes; i++)
        {
            var moved = shape.Moved(way);
            var push = Vector3.Zero;
            var bounds = moved.Bounds;
            foreach (var part in parts)
            {
                if (!part.Bounds.Meets(bounds)) continue;

                var free = part.Piece.WayOutFor(moved);
                // Only the longest push of a round counts: if two triangles of one wall both ask
                // for 0.2, their sum would move the shape too far. The next round tests it at its
                // new place, and after the last one some overlap can remain.
                if (free.LengthSquared() > push.LengthSquared()) push = free;
            }
            if (push == Vector3.Zero) break;
            way += push;
        }
        return way;
    }

    /// <summary>The normal of the surface below a point.</summary>
    public Vector3 SurfaceBelow(Vector3 point, float reach)
    {
        // Only hits nearer than the reach count. The result is zero if there is none.
        var (nearest, up) = (reach, Vector3.Zero);
        foreach (var part in parts)
        {
            if (point.X < part.Bounds.Min.X || point.X > part.Bounds.Max.X || point.Z < part.Bounds.Min.Z || point.Z > part.Bounds.Max.Z) continue;
            if (part.Piece.Meets(point, -Vector3.UnitY, out float distance, out var normal) && distance < nearest) (nearest, up) = (distance, normal);
        }
        return up;
    }

    /// <summary>
    /// Climbs through the parents, so the mover's descendants are left out too, but not the objects
    /// above it.
    /// </summary>
    static bool BelongsTo(SceneObject o, SceneObject mover) => o == mover || o.Parent is { } above && BelongsTo(above, mover);
}
