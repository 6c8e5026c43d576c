namespace PexloGames;

/// <summary>Draws the arm between the middle of a wheel and one of its buttons.</summary>
public sealed class ContextWheelArm : Component
{
    public SceneObject fromTransform = null!;
    public SceneObject toTransform = null!;
    public Sprite sprite = null!;

    /// <summary>Added to the length of the arm.</summary>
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
