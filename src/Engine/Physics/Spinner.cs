using System.Numerics;

namespace Engine;

/// <summary>Rotates freely about its own up axis and slows down by itself, even while the game is paused.</summary>
public sealed class Spinner : Component
{
    const float atRest = 0.01f;

    /// <summary>In radians per second.</summary>
    public float maxSpeed = 25;

    /// <summary>The speed decreases to about a third within a second at 1, and faster at higher values.</summary>
    public float damping = 1;

    float speed;

    /// <summary>In radians per second about the axes of the world. Only the part about the object's up axis is used.</summary>
    public Vector3 AngularVelocity
    {
        get => Object.Up * speed;
        set => speed = Math.Clamp(Vector3.Dot(value, Object.Up), -maxSpeed, maxSpeed);
    }

    /// <summary>Accelerates it for one physics step, regardless of its mass.</summary>
    public void Push(Vector3 angularAcceleration) => AngularVelocity += angularAcceleration * Time.FrameSeconds;

    protected internal override void Tick()
    {
        if (speed == 0) return;

        Object.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, speed * Time.RealDelta);
        speed *= MathF.Exp(-damping * Time.RealDelta);
        if (MathF.Abs(speed) < atRest) speed = 0;
    }
}
