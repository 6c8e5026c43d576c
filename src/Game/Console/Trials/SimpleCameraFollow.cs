/*
 * Places the object at an offset in the target's own axes, then turns it from that new position
 * towards a second offset, in LateTick.
 */
namespace PexloGames;

/// <summary>Follows a target from behind and looks at it. Without damping it does so at once.</summary>
public sealed class SimpleCameraFollow : Component
{
    public Vector3 positionOffset, lookOffset;
    public float positionDamping, rotationDamping;
    public SceneObject target = null!;

    protected override void LateTick()
    {
        var place = target.Position + target.DirectionToWorld(positionOffset);
        Object.Position = positionDamping == 0 ? place : Vector3.Lerp(Object.Position, place, Share(positionDamping));

        var look = Turn.Look((target.Position + target.DirectionToWorld(lookOffset) - Object.Position).Normalised());
        Object.Rotation = rotationDamping == 0 ? look : Quaternion.Slerp(Object.Rotation, look, Share(rotationDamping));
    }

    /// <summary>
    /// Damping 5 at 0.02 s covers 0.1 of the remaining way. Zero would give no movement at all,
    /// which is why callers treat it apart.
    /// </summary>
    static float Share(float damping) => Math.Clamp(damping * Time.Delta, 0, 1);
}
