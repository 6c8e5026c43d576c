namespace PexloGames;

/// <summary>Rotates an object evenly.</summary>
public sealed class Rotator : Component
{
    public SceneObject? target;

    /// <summary>Degrees per second.</summary>
    public float rotationSpeed = 40;

    /// <summary>Above 0 the rotation is smoothed.</summary>
    public float m_TurnSmoothing;

    float targetYRot;

    protected override void Tick()
    {
        if (Time.Scale == 0 || target.Alive() is not { } thing) return;

        targetYRot -= rotationSpeed * Time.Delta;
        var wanted = Turn.Yaw(targetYRot);
        thing.LocalRotation = m_TurnSmoothing > 0 ? Quaternion.Slerp(thing.LocalRotation, wanted, Math.Clamp(m_TurnSmoothing * Time.Delta, 0, 1)) : wanted;
    }
}
