using System.Numerics;

namespace Engine;

/// <summary>Swings head and shoulders after a hit, in addition to the clips, and lets them return.</summary>
sealed class Flinch(float legLength)
{
    const float swingsPerSecond = 2.6f, damping = 0.45f, most = 45, still = 0.2f;

    /// <summary>The share of a push that is reached as the largest angle, because the movement is damped.</summary>
    const float shareOfPush = 0.57f;

    // Of a degree at the head: how far back, tail and hips turn, and how far the hips go along, in lengths of the leg.
    const float backShare = 0.3f, tailShare = 0.5f, hipShare = 0.16f, hipShiftPerDegree = 0.008f, sinkPerDegree = 0.004f;

    // Who is struck from the side looks away rather than tips over.
    const float yawShare = 0.9f, rollShare = 0.5f;

    /// <summary>Larger bodies swing more slowly.</summary>
    readonly float pull = MathF.Tau * swingsPerSecond / MathF.Sqrt(MathF.Max(1, legLength));

    /// <summary>The angle in degrees to the right (X) and forward (Z), and its change per second.</summary>
    Vector3 thrown, speed;

    public bool IsOver => thrown == Vector3.Zero && speed == Vector3.Zero;

    /// <param name="way">In the model, as long as the head shall swing in degrees.</param>
    public void Push(Vector3 way) => speed += (way with { Y = 0 }) * (pull / shareOfPush);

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

        var tilt = new Vector3(thrown.Z, 0, -thrown.X * rollShare);
        var turn = tilt with { Y = thrown.X * yawShare };
        pose.Bend(pose.Model.BackNodes, turn * backShare);
        pose.Bend(pose.Model.NeckNodes, turn);
        pose.Bend(pose.Model.TailNodes, -tailShare * turn);
        pose.Local.Moves[hips] += (thrown * hipShiftPerDegree - Vector3.UnitY * (thrown.Length() * sinkPerDegree)) * (legLength * standing);
        pose.Local.Turns[hips] = Turn.By(tilt * (hipShare * standing)) * pose.Local.Turns[hips];
    }
}
