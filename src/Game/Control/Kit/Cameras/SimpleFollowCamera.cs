namespace PexloGames;

/// <summary>A camera that follows a target with some delay.</summary>
public sealed class SimpleFollowCamera : Component
{
    public SceneObject? target;

    /// <summary>Position and viewing point relative to the target.</summary>
    public Vector3 positionOffset, lookOffset;

    /// <summary>The speed at which it follows, per second. 0 follows at once.</summary>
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
