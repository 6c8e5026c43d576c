using System.Numerics;

namespace Engine;

/// <summary>Asks what is where. Only enabled colliders of active objects are found, where they stand at this moment.</summary>
[Unfinished("finds nothing")]
public static class Physics
{
    public static Vector3 Gravity => new(0, -9.81f, 0);

    /// <summary>The nearest thing that the ray meets. A surface on which it begins does not count.</summary>
    public static bool Ray(Vector3 origin, Vector3 direction, out RayHit hit, float length = float.PositiveInfinity,
                           LayerMask? layers = null, TriggerRule triggers = TriggerRule.Usual)
    {
        hit = default;
        return false;
    }

    public static Collider[] OverlapSphere(Vector3 centre, float radius, LayerMask? layers = null) => [];

    /// <summary>Fills the array as far as it reaches and returns how many it took.</summary>
    public static int OverlapSphere(Vector3 centre, float radius, Collider[] found, LayerMask? layers = null, TriggerRule triggers = TriggerRule.Usual) => 0;
}
