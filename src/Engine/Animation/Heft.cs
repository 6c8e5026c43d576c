using System.Numerics;

namespace Engine;

/// <summary>
/// Gives a body weight: it leans when it starts and stops, gives way when it is pushed, and swings back. The feet stay where they are.
/// </summary>
sealed class Heft(float legLength, int legs)
{
    const float swingsPerSecond = 1.5f, damping = 0.5f, still = 0.05f;

    /// <summary>The largest angle in degrees. Long bodies on four legs lean less.</summary>
    readonly float most = legs > 2 ? 4.5f : 8;

    /// <summary>The angle in degrees for an acceleration of one leg length per second squared.</summary>
    const float degreesPerAcceleration = 1.6f;

    /// <summary>Head and tail follow the body with a delay, and swing longer than it does.</summary>
    const float lagPerDegree = 1.6f, swingOnPerSecond = 1.6f, swingDamping = 0.32f, mostTurn = 14;

    /// <summary>The speed at which the tail swings to the side after the last step.</summary>
    const float lastStepSwing = 20;

    /// <summary>The angle by which head and tail lag behind, for each degree per second of a turn on the spot.</summary>
    const float lagPerTurnSpeed = 0.14f;

    // For each degree: how far the hips go along, in lengths of the leg, and what of it neck and tail make up for.
    const float hipShiftPerDegree = 0.009f, sinkPerDegree = 0.004f, neckShare = 0.75f, tailShare = 0.9f;

    /// <summary>Larger bodies swing more slowly.</summary>
    readonly float pull = MathF.Tau * swingsPerSecond / MathF.Sqrt(MathF.Max(1, legLength));

    /// <summary>The angle in degrees to the right (X) and forward (Z), and its change per second.</summary>
    Vector3 lean, speed;

    /// <summary>The same for head and tail. Y is the angle of the tail to the right.</summary>
    Vector3 hanging, hangingSpeed;

    float HangingPull => pull * (swingOnPerSecond / swingsPerSecond);

    public void Rest() => (lean, speed, hanging, hangingSpeed) = (default, default, default, default);

    /// <summary>Call it after the last step: the body comes to rest, while head and tail continue to swing.</summary>
    public void Settle(bool toRight)
    {
        speed.Z += most * 0.3f * pull;
        hangingSpeed += new Vector3(0, toRight ? lastStepSwing : -lastStepSwing, most * 1.5f) * HangingPull;
    }

    /// <param name="change">Of the speed, in the model, per second.</param>
    /// <param name="turning">On the spot, in degrees per second.</param>
    public void Step(Vector3 change, float turning, float delta)
    {
        var wanted = change with { Y = 0 } * (degreesPerAcceleration / legLength);
        if (wanted.Length() is > 0 and var size) wanted *= most * MathF.Tanh(size / most) / size;
        speed += delta * pull * (pull * (wanted - lean) - 2 * damping * speed);
        lean += speed * delta;

        var behind = (-lagPerDegree * wanted) with { Y = Math.Clamp(-lagPerTurnSpeed * turning, -mostTurn, mostTurn) };
        hangingSpeed += delta * HangingPull * (HangingPull * (behind - hanging) - 2 * swingDamping * hangingSpeed);
        hanging += hangingSpeed * delta;
    }

    public void Lean(Pose pose, int hips, float weight)
    {
        var (now, late) = (lean * weight, hanging * weight);
        if (now.Length() < still && late.Length() < still) return;

        var (tilt, swing) = (new Vector3(now.Z, 0, -now.X), new Vector3(late.Z, late.Y, -late.X));
        pose.Bend(pose.Model.NeckNodes, swing with { Y = 0 } - neckShare * tilt);
        pose.Bend(pose.Model.TailNodes, swing - tailShare * tilt);
        pose.Local.Moves[hips] += (now * hipShiftPerDegree - Vector3.UnitY * (now.Length() * sinkPerDegree)) * legLength;
        pose.Local.Turns[hips] = Turn.By(tilt) * pose.Local.Turns[hips];
    }
}
