using System.Numerics;

namespace Engine;

/// <summary>Spins freely about its own up axis and comes to rest by itself, also while the game is paused.</summary>
public sealed class Spinner : Component
{
    const float atRest = 0.01f;

    /// <summary>Radians per second.</summary>
    public float maxSpeed = 25;

    /// <summary>How quickly it slows down: 1 leaves it about a third of its speed after a second.</summary>
    public float damping = 1;

    float speed;

    /// <summary>Radians per second about each axis of the world. Only what turns it about its own up axis counts.</summary>
    public Vector3 AngularVelocity
    {
        get => Object.Up * speed;
        set => speed = Math.Clamp(Vector3.Dot(value, Object.Up), -maxSpeed, maxSpeed);
    }

    /// <summary>A push that lasts one physics step. How heavy the object is makes no difference.</summary>
    public void Push(Vector3 angularAcceleration) => AngularVelocity += angularAcceleration * Time.FrameSeconds;

    protected internal override void Tick()
    {
        if (speed == 0) return;

        Object.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, speed * Time.RealDelta);
        speed *= MathF.Exp(-damping * Time.RealDelta);
        if (MathF.Abs(speed) < atRest) speed = 0;
    }
}
