using System.Numerics;

namespace Engine;

/// <summary>A cylinder with round ends.</summary>
public sealed class CapsuleCollider : ConvexCollider
{
    public float radius = 0.5f;

    /// <summary>Includes both round ends.</summary>
    public float height = 2;

    /// <summary>True if it lies along z instead of standing upright.</summary>
    public bool isLying;

    private protected override (Vector4, Vector3) Measure => (new(radius, height, isLying ? 1 : 0, 0), centre);

    internal override Piece SeenFrom(Vector3 point)
    {
        var scale = Scale;
        float thick = radius * MathF.Max(scale.X, isLying ? scale.Y : scale.Z);
        float straight = MathF.Max(0, height * (isLying ? scale.Z : scale.Y) / 2 - thick);
        return Piece.RoundedBox(Middle(point), isLying ? new(0, 0, straight) : new(0, straight, 0), Object.Rotation, thick);
    }
}
