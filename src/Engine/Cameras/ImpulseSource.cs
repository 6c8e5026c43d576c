using System.Numerics;

namespace Engine;

/// <summary>Shakes the camera.</summary>
public sealed class ImpulseSource : Component
{
    /// <summary>Until the shake has died out.</summary>
    public float seconds = 0.7f;

    /// <summary>Units that a velocity of 1 moves the camera.</summary>
    public float strength = 0.3f;

    public void Generate(Vector3 velocity) => Shakes.Add(velocity * strength, seconds);
}
