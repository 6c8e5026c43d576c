using System.Numerics;

namespace Engine;

/// <summary>The box of an obstacle, enlarged by the radius of a walker.</summary>
readonly record struct NavCarving(Vector3 Middle, Vector3 Half, float Yaw)
{
    public Bounds Bounds
    {
        get
        {
            float reach = MathF.Sqrt(Half.X * Half.X + Half.Z * Half.Z) + 2 * NavMap.AgentRadius;
            return Bounds.Around(Middle, 2 * new Vector3(reach, Half.Y, reach));
        }
    }

    public bool IsNear(NavCarving other, float distance) =>
        Vector3.Distance(Middle, other.Middle) < distance && Vector3.Distance(Half, other.Half) < distance && MathF.Abs(Yaw - other.Yaw) < 0.1f;

    public bool Covers(float x, float z)
    {
        var (sin, cos) = MathF.SinCos(Yaw);
        float dx = x - Middle.X, dz = z - Middle.Z;
        float right = MathF.Abs(dx * cos - dz * sin) - Half.X, ahead = MathF.Abs(dx * sin + dz * cos) - Half.Z;
        return new Vector2(MathF.Max(right, 0), MathF.Max(ahead, 0)).LengthSquared() < NavMap.AgentRadius * NavMap.AgentRadius || right < 0 && ahead < 0;
    }

    /// <summary>True if somebody who stands at this height would hit it.</summary>
    public bool Reaches(float floor) => floor > Middle.Y - Half.Y - NavMap.AgentHeight && floor < Middle.Y + Half.Y;
}
