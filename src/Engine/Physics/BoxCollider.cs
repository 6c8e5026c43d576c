/*
 * Describes itself as a box with rounding 0, from half the absolute size times the world scale.
 */
using System.Numerics;

namespace Engine;

public sealed class BoxCollider : ConvexCollider
{
    public Vector3 size = Vector3.One;

    private protected override (Vector4, Vector3) Measure => (new(size, 0), centre);

    internal override Piece SeenFrom(Vector3 point) => Piece.RoundedBox(Middle(point), Vector3.Abs(size) * Scale / 2, Object.Rotation, 0);
}
