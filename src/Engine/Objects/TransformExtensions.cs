using System.Numerics;

namespace Engine;

/// <summary>World space, or relative to the parent.</summary>
public enum Space { World, Self }

public static class TransformExtensions
{
    public static void SetX(this SceneObject transform, float value, Space space) => Place(transform, space, Read(transform, space) with { X = value });
    public static void SetY(this SceneObject transform, float value, Space space) => Place(transform, space, Read(transform, space) with { Y = value });
    public static void SetZ(this SceneObject transform, float value, Space space) => Place(transform, space, Read(transform, space) with { Z = value });

    public static void ScaleX(this SceneObject transform, float value) => transform.LocalScale = transform.LocalScale with { X = value };
    public static void ScaleY(this SceneObject transform, float value) => transform.LocalScale = transform.LocalScale with { Y = value };
    public static void ScaleZ(this SceneObject transform, float value) => transform.LocalScale = transform.LocalScale with { Z = value };

    public static void ResetLocalTRS(this SceneObject transform) =>
        (transform.LocalPosition, transform.LocalRotation, transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);

    /// <summary>Sets the layer of the object, and optionally of all its descendants, active or not.</summary>
    public static void SetLayer(this SceneObject? transform, int layer, bool effectChildren)
    {
        if (transform is not { IsAlive: true }) return;

        if (effectChildren) transform.SetLayerBelow(layer);
        else transform.Layer = layer;
    }

    public static void SetLayer(this SceneObject? transform, string layerName, bool effectChildren) =>
        transform.SetLayer(LayerTable.Index(layerName), effectChildren);

    /// <summary>Sets the layer a moment later, after others have set theirs. The caller has to start it.</summary>
    public static IEnumerator<Wait> SetLayerDelayed(this SceneObject transform, string layerName, bool effectChildren)
    {
        yield return Wait.Seconds(0.01f);
        transform.SetLayer(layerName, effectChildren);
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

    public static SceneObject? FindClosestGameObjectWithTag(this SceneObject transform, string tag) => transform.FindClosestGameObject(Objects.WithTag(tag));

    /// <summary>Searches breadth first.</summary>
    public static SceneObject? FindChildRecursive(this SceneObject tfm, string name)
    {
        foreach (var child in tfm.Children)
            if (child.Name == name) return child;
        foreach (var child in tfm.Children)
            if (child.FindChildRecursive(name) is { } found) return found;
        return null;
    }

    /// <summary>The squared distance moved since the last call. The caller stores the position between the calls.</summary>
    public static float GetMoveDeltaSqrd(this SceneObject transform, ref Vector3 previousPosition)
    {
        var before = previousPosition;
        previousPosition = transform.Position;
        return Vector3.DistanceSquared(before, previousPosition);
    }

    public static bool GetMovedSinceLastFrame(this SceneObject transform, ref Vector3 previousPosition)
    {
        var before = previousPosition;
        previousPosition = transform.Position;
        return !before.Near(previousPosition);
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

    /// <summary>Scales and moves it so that it fits into the box. Wings may extend beyond it.</summary>
    public static void CenterAndScale(this SceneObject trans, Vector3 localPos, Bounds toFit)
    {
        string[] wings = ["wings_geo"];
        float size = trans.CalculateLocalRendererBoundsWithChildren(wings).Size.MaxValue();
        if (size > 0) trans.LocalScale *= toFit.Size.MinValue(over0: true) / size;
        trans.LocalPosition = localPos;

        var place = trans.Position;
        trans.Position = place + (place - trans.CalculateLocalRendererBoundsWithChildren(wings).Centre);
    }

    static Vector3 Read(SceneObject transform, Space space) => space == Space.World ? transform.Position : transform.LocalPosition;

    static void Place(SceneObject transform, Space space, Vector3 position)
    {
        if (space == Space.World) transform.Position = position;
        else transform.LocalPosition = position;
    }
}
