using System.Numerics;

namespace Engine;

/// <summary>Light from far away that falls along the object's forward direction. One at a time is enabled.</summary>
public sealed class Sun : Component
{
    public Colour colour = new(1, 0.84f, 0.62f);
    public float strength = 1.65f;

    public Vector3 Direction => Object.Forward;
}
