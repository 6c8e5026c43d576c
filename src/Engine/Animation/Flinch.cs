using System.Numerics;

namespace Engine;

/// <summary>A blow throws head and shoulders along its way, whatever the clips have them do, and the body catches itself.</summary>
sealed class Flinch(float legLength)
{
    const float swingsPerSecond = 2.6f, damping = 0.45f, most = 45, still = 0.2f;

    /// <summary>What of a push shows as the furthest swing.</summary>
    const float shown = 0.57f;

    // Of a degree at the head: how far back, tail and hips turn, and how far the hips go along, in lengths of the leg.
    const float backShare = 0.3f, tailShare = 0.5f, hipShare = 0.16f, carried = 0.008f, sinks = 0.004f;

    // Who is struck from the side looks away rather than tips over.
    const float looksAway = 0.9f, tips = 0.5f;

    /// <summary>The bigger, the slower.</summary>
    readonly float pull = MathF.Tau * swingsPerSecond / MathF.Sqrt(MathF.Max(1, legLength));

    /// <summary>Degrees to the right (X) and ahead (Z), and how fast they change.</summary>
    Vector3 thrown, speed;

    public bool IsOver => thrown == Vector3.Zero && speed == Vector3.Zero;

    /// <param name="way">In the model, as long as the head shall swing in degrees.</param>
    public void Push(Vector3 way) => speed += (way with { Y = 0 }) * (pull / shown);

    public void Step(float delta)
    {
        if (IsOver) return;

        speed -= delta * pull * (pull * thrown + 2 * damping * speed);
        thrown = Numbers.Toward(Vector3.Zero, thrown + speed * delta, most);
        if (thrown.Length() < still && speed.Length() < still * pull) (thrown, speed) = (default, default);
    }

    /// <param name="standing">How far its feet hold it: only then do the hips give way, too.</param>
    public void Throw(Pose pose, int hips, float standing)
    {
        if (IsOver) return;

        var tilt = new Vector3(thrown.Z, 0, -thrown.X * tips);
        var turn = tilt with { Y = thrown.X * looksAway };
        pose.Bend(pose.Model.BackNodes, turn * backShare);
        pose.Bend(pose.Model.NeckNodes, turn);
        pose.Bend(pose.Model.TailNodes, -tailShare * turn);
        pose.Local.Moves[hips] += (thrown * carried - Vector3.UnitY * (thrown.Length() * sinks)) * (legLength * standing);
        pose.Local.Turns[hips] = Turn.By(tilt * (hipShare * standing)) * pose.Local.Turns[hips];
    }
}
