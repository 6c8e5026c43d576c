using System.Numerics;

namespace Engine;

/// <summary>
/// A body is heavy: it leans into its start, sits back when it stops, gives way to a shove, and swings out afterwards. The feet
/// stay where they are.
/// </summary>
sealed class Heft(float legLength, int legs)
{
    const float swingsPerSecond = 1.5f, damping = 0.5f, still = 0.05f;

    /// <summary>Degrees. A long body on four legs hardly tips.</summary>
    readonly float most = legs > 2 ? 4.5f : 8;

    /// <summary>Degrees for a change of speed by one length of the leg per second, each second.</summary>
    const float yields = 1.6f;

    /// <summary>Head and tail hang on the body: they come later, swing on when it stands, and take their time over it.</summary>
    const float hangsBehind = 1.6f, swingOnPerSecond = 1.6f, swingDamping = 0.32f, mostTurn = 14;

    /// <summary>Degrees by which the tail swings out after the last step.</summary>
    const float swingsOut = 20;

    /// <summary>Degrees for each degree per second of a turn on the spot.</summary>
    const float lagsInTurn = 0.14f;

    // For each degree: how far the hips go along, in lengths of the leg, and what of it neck and tail make up for.
    const float carried = 0.009f, sinks = 0.004f, looksLevel = 0.75f, trails = 0.9f;

    /// <summary>The bigger, the slower.</summary>
    readonly float pull = MathF.Tau * swingsPerSecond / MathF.Sqrt(MathF.Max(1, legLength));

    /// <summary>Degrees to the right (X) and ahead (Z), and how fast they change.</summary>
    Vector3 lean, speed;

    /// <summary>The same of head and tail, and how far the tail is to the right (Y).</summary>
    Vector3 hanging, hangingSpeed;

    float HangingPull => pull * (swingOnPerSecond / swingsPerSecond);

    public void Rest() => (lean, speed, hanging, hangingSpeed) = (default, default, default, default);

    /// <summary>The last step is done: the weight comes to rest on the feet, and what hangs on the body swings on.</summary>
    public void Settle(bool toRight)
    {
        speed.Z += most * 0.3f * pull;
        hangingSpeed += new Vector3(0, toRight ? swingsOut : -swingsOut, most * 1.5f) * HangingPull;
    }

    /// <param name="change">Of the speed, in the model, per second.</param>
    /// <param name="turning">On the spot, in degrees per second.</param>
    public void Step(Vector3 change, float turning, float delta)
    {
        var wanted = change with { Y = 0 } * (yields / legLength);
        if (wanted.Length() is > 0 and var size) wanted *= most * MathF.Tanh(size / most) / size;
        speed += delta * pull * (pull * (wanted - lean) - 2 * damping * speed);
        lean += speed * delta;

        var behind = (-hangsBehind * wanted) with { Y = Math.Clamp(-lagsInTurn * turning, -mostTurn, mostTurn) };
        hangingSpeed += delta * HangingPull * (HangingPull * (behind - hanging) - 2 * swingDamping * hangingSpeed);
        hanging += hangingSpeed * delta;
    }

    public void Lean(Pose pose, int hips, float weight)
    {
        var (now, late) = (lean * weight, hanging * weight);
        if (now.Length() < still && late.Length() < still) return;

        var (tilt, swing) = (new Vector3(now.Z, 0, -now.X), new Vector3(late.Z, late.Y, -late.X));
        pose.Bend(pose.Model.NeckNodes, swing with { Y = 0 } - looksLevel * tilt);
        pose.Bend(pose.Model.TailNodes, swing - trails * tilt);
        pose.Local.Moves[hips] += (now * carried - Vector3.UnitY * (now.Length() * sinks)) * legLength;
        pose.Local.Turns[hips] = Turn.By(tilt) * pose.Local.Turns[hips];
    }
}
