using System.Numerics;

namespace Engine;

/// <summary>A lamp or a fire that lights what stands around it as soon as the sky lets lamps shine.</summary>
public sealed class LampLight : Component
{
    /// <summary>Where the flame is, seen from the object.</summary>
    public Vector3 flame;
    public float reach = 7;
}
