/*
 * Derives bounds, pieces and ray hits from the single piece that a subclass builds in SeenFrom,
 * placed relative to a given point; Vector3.Zero therefore gives world positions.
 */
using System.Numerics;

namespace Engine;

/// <summary>A collider with a single convex shape.</summary>
public abstract class ConvexCollider : Collider
{
    public Vector3 centre;

    public override Bounds Bounds => SeenFrom(Vector3.Zero).Bounds;

    internal override bool IsConvex => true;

    internal abstract Piece SeenFrom(Vector3 point);

    private protected Vector3 Middle(Vector3 seenFrom) => Object.PointToWorld(centre) - seenFrom;

    internal override void AddPieces(List<Piece> to, in Bounds near, Vector3 seenFrom) => to.Add(SeenFrom(seenFrom));

    internal override void AddSolids(List<NavSolid> to) => to.Add(new(SeenFrom(Vector3.Zero)));

    internal override bool Meets(Vector3 from, Vector3 direction, float length, out float distance, out Vector3 normal)
    {
        (distance, normal) = (0, default);
        var shape = SeenFrom(from);
        // The piece is seen from the start of the ray, so the ray begins at zero. A miss of the
        // box spares the exact test.
        return shape.Bounds.Meets(Vector3.Zero, direction, length, out _, out _)
               && shape.Meets(Vector3.Zero, direction, out distance, out normal) && distance <= length;
    }
}
