using System.Numerics;

namespace Engine;

/// <summary>Shakes the camera.</summary>
public sealed class ImpulseSource : Component
{
    /// <summary>The length of the shake in seconds.</summary>
    public float seconds = 0.7f;

    /// <summary>The camera's offset at a velocity of 1.</summary>
    public float strength = 0.3f;

    public void Generate(Vector3 velocity)
    {
        if (!Object.IsHidden) Shakes.Add(velocity * strength, seconds);
    }
}
