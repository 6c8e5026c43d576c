/*
 * Asks Physics for the colliders in a sphere and returns the object of each.
 */
using System.Numerics;

namespace Engine;

public static partial class PhysicsExtensions
{
    public static SceneObject[] OverlapSphere(Vector3 position, float radius) => OverlapSphere(position, radius, LayerMask.Everything);

    /// <summary>
    /// Duplicates stay: an object appears once for each of its colliders found.
    /// </summary>
    public static SceneObject[] OverlapSphere(Vector3 position, float radius, LayerMask layerMask) =>
        [.. Physics.OverlapSphere(position, radius, layerMask).Select(collider => collider.Object)];
}
