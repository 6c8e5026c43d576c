namespace PexloGames;

/// <summary>Draws an arm from the middle of a wheel to one of its buttons.</summary>
public sealed class ContextWheelArm : Component
{
    public SceneObject fromTransform = null!;
    public SceneObject toTransform = null!;
    public Sprite sprite = null!;

    /// <summary>How much longer the arm is than the way.</summary>
    public float spriteHeightOffset;

    protected override void Tick()
    {
        sprite.Enabled = toTransform.IsActive;
        if (!sprite.Enabled) return;

        var way = toTransform.Position - fromTransform.Position;
        float length = way.Length() + spriteHeightOffset;
        sprite.height = MathF.Floor(length);
        sprite.Object.Rotation = Turn.By(new(0, 0, MathF.Atan2(-way.X, way.Y) * 180 / MathF.PI));
        sprite.Object.Position = fromTransform.Position + way.Normalised() * length / 2;
    }
}
