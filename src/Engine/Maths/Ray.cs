using System.Numerics;

namespace Engine;

/// <summary>A starting point and a direction of length 1.</summary>
public readonly record struct Ray(Vector3 From, Vector3 Direction)
{
    public Vector3 At(float distance) => From + Direction * distance;

    public bool Meets(Bounds box) => Meets(box, out _);

    /// <param name="distance">To the side where it enters, or 0 if it begins inside.</param>
    public bool Meets(Bounds box, out float distance) => box.Meets(From, Direction, float.MaxValue, out distance, out _);
}
