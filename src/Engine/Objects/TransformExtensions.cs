using System.Numerics;

namespace Engine;

/// <summary>World space, or relative to the parent.</summary>
public enum Space { World, Self }

public static partial class TransformExtensions
{
    public static void ResetLocalTRS(this SceneObject transform) =>
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>Sets the layer of the object, and optionally of all its descendants, active or not.</summary>
    public static void SetLayer(this SceneObject? transform, int layer, bool effectChildren)
    {
        if (transform is not { IsAlive: true }) return;

        if (effectChildren) transform.SetLayerBelow(layer);
        else transform.Layer = layer;
    }

    public static void DestroyAllChildren(this SceneObject transform)
    {
        for (int i = transform.Children.Count - 1; i >= 0; i--) Objects.Destroy(transform.Children[i]);
    }

    /// <summary>An array of the current children. It does not follow later changes.</summary>
    public static SceneObject[] GetAllChildren(this SceneObject transform) => [.. transform.Children];

    /// <summary>If several are equally near, the first one is returned.</summary>
    public static SceneObject? FindClosestGameObject(this SceneObject transform, IEnumerable<SceneObject> objects)
    {
        var here = transform.Position;
        float best = float.PositiveInfinity;
        SceneObject? closest = null;
        foreach (var other in objects)
        {
            float distance = Vector3.DistanceSquared(other.Position, here);
            if (distance < best) (best, closest) = (distance, other);
        }
        return closest;
    }

    /// <summary>Searches breadth first.</summary>
    public static SceneObject? FindChildRecursive(this SceneObject tfm, string name)
    {
        foreach (var child in tfm.Children)
            if (child.Name == name) return child;
        foreach (var child in tfm.Children)
            if (child.FindChildRecursive(name) is { } found) return found;
        return null;
    }

    /// <summary>True if it faces the target horizontally.</summary>
    public static bool IsFacingTarget(this SceneObject transform, SceneObject target, float angleLimit)
    {
        var direction = (target.Position.x0z() - transform.Position.x0z()).Normalised();
        return Numbers.Angle(transform.Forward.x0z(), direction) < angleLimit;
    }

    /// <summary>The box around everything it shows, without its own rotation. It always includes the object's position.</summary>
    public static Bounds CalculateLocalRendererBoundsWithChildren(this SceneObject transform, IReadOnlyList<string>? nameIgnore = null)
    {
        var rotation = transform.Rotation;
        transform.Rotation = Quaternion.Identity;
        var bounds = Bounds.Around(transform.Position, Vector3.Zero);
        foreach (var renderer in transform.GetAllBelow<Renderer>())
            if (renderer is not LineRenderer && nameIgnore?.Contains(renderer.Object.Name) != true) bounds = bounds.With(renderer.Bounds);
        transform.Rotation = rotation;
        return bounds;
    }
}
