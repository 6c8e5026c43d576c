using System.Numerics;

namespace Engine;

public static partial class PhysicsExtensions
{
    /// <summary>
    /// Finds colliders in a sphere and returns their number. The array is enlarged if they do not fit. Reuse it to avoid allocations.
    /// </summary>
    public static int OverlapSphereNonAllocExtend(Vector3 position, float radius, ref Collider[] results, LayerMask layerMask,
        TriggerRule queryTriggerInteraction = TriggerRule.Usual)
    {
        if (results.Length == 0) Array.Resize(ref results, 1);
        while (true)
        {
            int count = Physics.OverlapSphere(position, radius, results, layerMask, queryTriggerInteraction);
            if (count < results.Length) return count;
            Array.Resize(ref results, count * 2);
        }
    }
}
