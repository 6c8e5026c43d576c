namespace PexloGames;

/// <summary>Circles in the air over the place where its flock was put, and does nothing else.</summary>
public sealed class Soarer : Component
{
    const float speed = 9, steepest = 24, breath = 7, rise = 1.6f;

    public float height = 45, radius = 60;

    /// <summary>Its place in the flock: degrees before the leader, and units farther out and up.</summary>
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
