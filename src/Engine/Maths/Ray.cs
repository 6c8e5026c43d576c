using System.Numerics;

namespace Engine;

/// <summary>From a point into a direction of length 1.</summary>
public readonly record struct Ray(Vector3 From, Vector3 Direction)
{
    public Vector3 At(float distance) => From + Direction * distance;
}
