using System.Numerics;

namespace Engine;

/// <summary>A starting point and a direction of length 1.</summary>
public readonly record struct Ray(Vector3 From, Vector3 Direction)
{
    public Vector3 At(float distance) => From + Direction * distance;

    public bool Meets(Bounds box) => Meets(box, out _);

    /// <param name="distance">To the side where it enters, or 0 if it begins inside.</param>
    public bool Meets(Bounds box, out float distance)
    {
        var (a, b) = ((box.Min - From) / Direction, (box.Max - From) / Direction);
        Vector3 enters = Vector3.Min(a, b), leaves = Vector3.Max(a, b);
        float first = MathF.Max(enters.X, MathF.Max(enters.Y, enters.Z)), last = MathF.Min(leaves.X, MathF.Min(leaves.Y, leaves.Z));
        distance = MathF.Max(0, first);
        return last >= 0 && first <= last;
    }
}
