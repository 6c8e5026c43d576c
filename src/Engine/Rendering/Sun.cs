using System.Numerics;

namespace Engine;

/// <summary>Parallel light along the object's forward direction. Only one is enabled at a time.</summary>
public sealed class Sun : Component
{
    public Colour colour = new(1, 0.84f, 0.62f);
    public float strength = 1.65f;

    public Vector3 Direction => Object.Forward;
}
