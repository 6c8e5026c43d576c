/*
 * Sends rays straight down and returns what they tell about the ground: its normal, a point or a
 * height. Most of the work is in Down, which starts the ray above the given point, so that ground
 * slightly higher than the point is found too. Each caller replaces a miss by a value of its own.
 */
using System.Numerics;

namespace Engine;

/// <summary>Helpers that search the ground below a point.</summary>
public static class EffectsUtiliity
{
    /// <summary>Returns up if there is no ground.</summary>
    public static Vector3 GetTerrainNormal(Vector3 position) => Physics.Ray(position, -Vector3.UnitY, out var hit) ? hit.Normal : Vector3.UnitY;

    /// <summary>Aligns an effect with the ground below.</summary>
    public static void UpdateEffectRotation(SceneObject effectTransform)
    {
        const float shortest = 0.1f;
        var flat = Turn.By(new(-90, 0, 0));
        Vector3 normal = GetTerrainNormal(effectTransform.Position), up = effectTransform.Up, forward = effectTransform.Forward;
        // Vectors this short give no direction to turn by, so the effect then gets only the flat
        // rotation.
        bool isUsable = up.Length() > shortest && normal.Length() > shortest;
        effectTransform.Rotation = isUsable ? Turn.FromTo(forward, normal) * Turn.Look(up, forward) * flat : flat;
    }

    /// <summary>Returns the origin of the world if there is no ground.</summary>
    public static Vector3 GetTransformTerrainIntersect(SceneObject t, float rayLength, float RayYoffsetFromTarget, LayerMask layerMask) =>
        GetTransformTerrainIntersect(t.Position, rayLength, RayYoffsetFromTarget, layerMask);

    /// <summary>
    /// Uses the usual layers and the usual rule for triggers, whereas the overload with a mask
    /// passes TriggerRule.Collide. The two can therefore hit different things.
    /// </summary>
    public static Vector3 GetTransformTerrainIntersect(Vector3 pos, float rayLength, float RayYoffsetFromTarget) =>
        Down(pos, rayLength, RayYoffsetFromTarget, LayerMask.Usual, TriggerRule.Usual)?.Point ?? Vector3.Zero;

    public static Vector3 GetTransformTerrainIntersect(Vector3 pos, float rayLength, float RayYoffsetFromTarget, LayerMask layerMask) =>
        Down(pos, rayLength, RayYoffsetFromTarget, layerMask, TriggerRule.Collide)?.Point ?? Vector3.Zero;

    /// <summary>Returns infinity if there is no ground.</summary>
    public static float GetGroundYAtPos(Vector3 pos, float rayLength, float RayYoffsetFromoint, LayerMask layerMask) =>
        Down(pos, rayLength, RayYoffsetFromoint, layerMask, TriggerRule.Collide)?.Point.Y ?? float.PositiveInfinity;

    /// <summary>
    /// The length counts from the raised start. From height 2, with 5 higher and a length of 10,
    /// the ray runs from 7 to -3, so it reaches only 5 below the point.
    /// </summary>
    static RayHit? Down(Vector3 from, float length, float higher, LayerMask layers, TriggerRule triggers) =>
        Physics.Ray(from + Vector3.UnitY * higher, -Vector3.UnitY, out var hit, length, layers, triggers) ? hit : null;
}
