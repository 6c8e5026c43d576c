/*
 * Helpers that place objects, set their layers, measure their movement and fit them into a box.
 * SetX, SetY and SetZ read the whole position, replace one component and write it back, so Read
 * and Place have to get the same space. The methods that measure movement keep nothing themselves:
 * they overwrite the caller's previousPosition at each call.
 */
using System.Numerics;

namespace Engine;

public static partial class TransformExtensions
{
    public static void SetX(this SceneObject transform, float value, Space space) => Place(transform, space, Read(transform, space) with { X = value });
    public static void SetY(this SceneObject transform, float value, Space space) => Place(transform, space, Read(transform, space) with { Y = value });
    public static void SetZ(this SceneObject transform, float value, Space space) => Place(transform, space, Read(transform, space) with { Z = value });

    /// <summary>
    /// Replaces the factor instead of multiplying by it: a value of 2 on an object scaled by 3
    /// gives 2, not 6.
    /// </summary>
    public static void ScaleX(this SceneObject transform, float value) => transform.LocalScale = transform.LocalScale with { X = value };
    public static void ScaleY(this SceneObject transform, float value) => transform.LocalScale = transform.LocalScale with { Y = value };
    public static void ScaleZ(this SceneObject transform, float value) => transform.LocalScale = transform.LocalScale with { Z = value };

    public static void SetLayer(this SceneObject? transform, string layerName, bool effectChildren) =>
        transform.SetLayer(LayerTable.Index(layerName), effectChildren);

    /// <summary>Sets the layer a moment later, after others have set theirs. The caller has to start it.</summary>
    public static IEnumerator<Wait> SetLayerDelayed(this SceneObject transform, string layerName, bool effectChildren)
    {
        yield return Wait.Seconds(0.01f);
        transform.SetLayer(layerName, effectChildren);
    }

    public static SceneObject? FindClosestGameObjectWithTag(this SceneObject transform, string tag) => transform.FindClosestGameObject(Objects.WithTag(tag));

    /// <summary>The squared distance moved since the last call. The caller stores the position between the calls.</summary>
    public static float GetMoveDeltaSqrd(this SceneObject transform, ref Vector3 previousPosition)
    {
        // Kept because the next line overwrites the caller's variable, which would make the
        // distance 0.
        var before = previousPosition;
        previousPosition = transform.Position;
        return Vector3.DistanceSquared(before, previousPosition);
    }

    /// <summary>
    /// Stores the new position even if the result is false, so each call compares with the previous
    /// call and not with the last movement reported.
    /// </summary>
    public static bool GetMovedSinceLastFrame(this SceneObject transform, ref Vector3 previousPosition)
    {
        var before = previousPosition;
        previousPosition = transform.Position;
        return !before.Near(previousPosition);
    }

    /// <summary>Scales and moves it so that it fits into the box. Wings may extend beyond it.</summary>
    public static void CenterAndScale(this SceneObject trans, Vector3 localPos, Bounds toFit)
    {
        string[] wings = ["wings_geo"];
        float size = trans.CalculateLocalRendererBoundsWithChildren(wings).Size.MaxValue();
        // Dividing the smallest side of the box by the largest side of the object makes it fit
        // along every axis: 2 and 8 give the factor 0.25. An object with no size keeps its scale,
        // which avoids a division by 0.
        if (size > 0) trans.LocalScale *= toFit.Size.MinValue(over0: true) / size;
        trans.LocalPosition = localPos;

        var place = trans.Position;
        // The bounds are measured again because scaling and moving have changed them. The object
        // moves against the offset of their centre: if that lies 1 above its position, it moves
        // down by 1.
        trans.Position = place + (place - trans.CalculateLocalRendererBoundsWithChildren(wings).Centre);
    }

    static Vector3 Read(SceneObject transform, Space space) => space == Space.World ? transform.Position : transform.LocalPosition;

    static void Place(SceneObject transform, Space space, Vector3 position)
    {
        if (space == Space.World) transform.Position = position;
        else transform.LocalPosition = position;
    }
}
