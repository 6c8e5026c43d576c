namespace PexloGames;

/// <summary>Circles in the air above its place.</summary>
public sealed class Soarer : Component
{
    const float speed = 9, bankDegrees = 24, wavesPerTurn = 7, waveHeight = 1.6f, beatsToGlide = 5, slowest = 0.85f, fastest = 1.15f;

    public float height = 45, radius = 60;

    /// <summary>Its place in the flock: degrees ahead of the leader, and the distance outwards and upwards.</summary>
    public float ahead, wider, higher;

    protected override void OnStarted()
    {
        var animator = Object.Get<Animator>()!;
        var luck = new OwnLuck(new(ahead * 0.37f, 0, 0));
        animator.SetBool("flying", true);
        animator.Play("Fly", luck.Range(0, beatsToGlide)); // no two beat or glide together
        animator.speed = luck.Range(slowest, fastest);
    }

    protected override void Tick()
    {
        float round = (float)(Time.SinceStart * speed / radius % MathF.Tau) + float.DegreesToRadians(ahead);
        var (sine, cosine) = MathF.SinCos(round);
        float up = height + higher + MathF.Sin(round * wavesPerTurn + ahead) * waveHeight;
        Object.LocalPosition = new Vector3(sine * (radius + wider), up, cosine * (radius + wider));
        Object.LocalRotation = Turn.Yaw(float.RadiansToDegrees(round) + 90) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -float.DegreesToRadians(bankDegrees));
    }
}
