/*
 * Presents a ball to collision queries as a box of size zero with a round edge, relative to the
 * point of the query.
 */
using System.Numerics;

namespace Engine;

public sealed class SphereCollider : ConvexCollider
{
    public float radius = 0.5f;

    private protected override (Vector4, Vector3) Measure => (new(radius), centre);

    internal override Piece SeenFrom(Vector3 point)
    {
        var scale = Scale;
        // The largest scale counts, so it stays a ball: 0.5 at (1, 3, 2) becomes 1.5.
        return Piece.RoundedBox(Middle(point), Vector3.Zero, Quaternion.Identity, radius * MathF.Max(scale.X, MathF.Max(scale.Y, scale.Z)));
    }
}
