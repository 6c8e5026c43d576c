using System.Numerics;

namespace Engine;

public static class PhysicsExtensions
{
    public static SceneObject[] OverlapSphere(Vector3 position, float radius) => OverlapSphere(position, radius, LayerMask.Everything);

    public static SceneObject[] OverlapSphere(Vector3 position, float radius, LayerMask layerMask) =>
        [.. Physics.OverlapSphere(position, radius, layerMask).Select(collider => collider.Object)];

    /// <summary>
    /// The colliders stand at the beginning of the array, which grows until all of them fit. Who keeps it from call to call
    /// allocates nothing.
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
