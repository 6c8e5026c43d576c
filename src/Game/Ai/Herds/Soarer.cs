namespace PexloGames;

/// <summary>Circles in the air above its place.</summary>
public sealed class Soarer : Component
{
    const float speed = 9, steepest = 24, breath = 7, rise = 1.6f;

    public float height = 45, radius = 60;

    /// <summary>Its place in the flock: degrees ahead of the leader, and the distance outwards and upwards.</summary>
    public float ahead, wider, higher;

    protected override void OnStarted() => Object.Get<Animator>()!.SetBool("flying", true);

    protected override void Tick()
    {
        float round = (float)(Time.SinceStart * speed / radius % MathF.Tau) + float.DegreesToRadians(ahead);
        var (sine, cosine) = MathF.SinCos(round);
        float up = height + higher + MathF.Sin(round * breath + ahead) * rise;
        Object.LocalPosition = new Vector3(sine * (radius + wider), up, cosine * (radius + wider));
        Object.LocalRotation = Turn.Yaw(float.RadiansToDegrees(round) + 90) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -float.DegreesToRadians(steepest));
    }
}
