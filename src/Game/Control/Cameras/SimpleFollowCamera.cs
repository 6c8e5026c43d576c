namespace PexloGames;

/// <summary>A camera that follows somebody softly.</summary>
public sealed class SimpleFollowCamera : Component
{
    public SceneObject? target;

    /// <summary>Where it stands and where it looks, in the target's own axes.</summary>
    public Vector3 positionOffset, lookOffset;

    /// <summary>How quickly it follows, per second; 0 is at once.</summary>
    public float positionDamping, rotationDamping;

    public void UpdatePosition(bool isInstant)
    {
        if (target.Alive() is not { } followed) return;

        var place = followed.Position + Vector3.Transform(positionOffset, followed.Rotation);
        Object.Position = isInstant || positionDamping == 0 ? place : Vector3.Lerp(Object.Position, place, Math.Clamp(positionDamping * Time.Delta, 0, 1));
        var look = Turn.Look(followed.Position + Vector3.Transform(lookOffset, followed.Rotation) - Object.Position);
        Object.Rotation = isInstant || rotationDamping == 0 ? look : Quaternion.Slerp(Object.Rotation, look, Math.Clamp(rotationDamping * Time.Delta, 0, 1));
    }

    protected override void OnEnabled() => UpdatePosition(isInstant: true);
    protected override void LateTick() => UpdatePosition(isInstant: false);
}
