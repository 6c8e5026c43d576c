namespace PexloGames;

/// <summary>Rotates another object while the player drags over this widget.</summary>
public sealed class UIModelRotator : Component, IPointerListener
{
    public SceneObject? target;

    /// <summary>Degrees per pixel.</summary>
    public float turnSpeed = 1.5f;

    /// <summary>How fast the target follows. 0 follows at once.</summary>
    public float m_TurnSmoothing;

    float targetYRot;

    protected override void OnCreated() => targetYRot = target.Alive()?.LocalAngles.Y ?? 0;

    public void RotateTarget(float deltaX, float deltaY)
    {
        if (target.Alive() is not { } model || Time.Scale == 0) return;

        targetYRot -= turnSpeed * deltaX;
        var wanted = Turn.Yaw(targetYRot);
        model.LocalRotation = m_TurnSmoothing > 0 ? Quaternion.Slerp(model.LocalRotation, wanted, MathF.Min(1, m_TurnSmoothing * Time.Delta)) : wanted;
    }

    bool IPointerListener.TakesDrags => true;

    void IPointerListener.OnDrag(Vector2 delta)
    {
        if (IsActive) RotateTarget(delta.X, delta.Y);
    }
}
