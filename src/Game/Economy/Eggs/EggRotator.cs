namespace PexloGames;

/// <summary>Rotates an egg in the shop and lets it float up and down.</summary>
public sealed class EggRotator : Component
{
    /// <summary>Degrees per second about each axis.</summary>
    public Vector3 rotation;

    /// <summary>How far the egg floats along each axis.</summary>
    public Vector3 pingPong;
    public float speed = 1;

    Vector3 origin;

    public static float Hermite(float t) => t * t * (3 - 2 * t);

    /// <summary>Moves between 0 and the length, once up and down in two seconds, and slows down at both ends.</summary>
    public static float SmoothPingPong(float t, float length) => Hermite(Numbers.PingPong(t, 1)) * length;

    protected override void OnStarted() => origin = Object.LocalPosition;

    protected override void Tick()
    {
        float time = (float)Time.SinceStart * speed;
        Object.LocalAngles += rotation * Time.Delta;
        Object.LocalPosition = origin + new Vector3(SmoothPingPong(time, pingPong.X), SmoothPingPong(time, pingPong.Y), SmoothPingPong(time, pingPong.Z));
    }
}
