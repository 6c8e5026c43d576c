namespace PexloGames;

/// <summary>Circles in the air above its place.</summary>
public sealed class Soarer : Component
{
    const float speed = 9, bankDegrees = 24, wavesPerTurn = 7, waveHeight = 1.6f, beatsToGlide = 5, slowest = 0.85f, fastest = 1.15f, dodgeSpeed = 12;

    public float height = 45, radius = 60;

    /// <summary>Its place in the flock: degrees ahead of the leader, and the distance outwards and upwards.</summary>
    public float ahead, wider, higher;

    /// <summary>How far it flies above or below its way now.</summary>
    float dodged;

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
        dodged = Numbers.Toward(dodged, RoomForOthers(), dodgeSpeed * Time.Delta);
        Object.Position += new Vector3(0, dodged, 0);
        Object.LocalRotation = Turn.Yaw(float.RadiansToDegrees(round) + 90) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -float.DegreesToRadians(bankDegrees));
    }

    /// <summary>How far it has to climb or dive, so that nobody flies through its wings.</summary>
    float RoomForOthers()
    {
        const float farthest = 30, room = 9;
        for (int i = 0; i < BattleEntity.All.Count; i++)
        {
            var way = BattleEntity.All[i].Object.Position - Object.Position;
            if (MathF.Abs(way.Y) < room && way.x0z().Length() < farthest) return way.Y + ((dodged == 0 ? way.Y > 0 : dodged < 0) ? -room : room);
        }
        return 0;
    }
}
