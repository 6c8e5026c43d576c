using System.Numerics;

namespace Engine;

/// <summary>Spins freely about its own up axis and comes to rest by itself, also while the game is paused.</summary>
[Unfinished("does not turn")]
public sealed class Spinner : Component
{
    /// <summary>Radians per second.</summary>
    public float maxSpeed = 25;

    /// <summary>The share of its speed that it loses in a second.</summary>
    public float damping = 1;

    /// <summary>Radians per second about each axis of the world.</summary>
    public Vector3 AngularVelocity { get; set; }

    /// <summary>A push that lasts one physics step. How heavy the object is makes no difference.</summary>
    public void Push(Vector3 angularAcceleration) { }
}
