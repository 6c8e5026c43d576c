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

    // For each degree: how far the hips go along, in lengths of the leg, and what of it neck and tail make up for.
    const float carried = 0.009f, sinks = 0.004f, looksLevel = 0.75f, trails = 0.9f;

    /// <summary>The bigger, the slower.</summary>
    readonly float pull = MathF.Tau * swingsPerSecond / MathF.Sqrt(MathF.Max(1, legLength));

    /// <summary>Degrees to the right (X) and ahead (Z), and how fast they change.</summary>
    Vector3 lean, speed;

    public void Rest() => (lean, speed) = (default, default);

    /// <param name="change">Of the speed, in the model, per second.</param>
    public void Step(Vector3 change, float delta)
    {
        var wanted = change with { Y = 0 } * (yields / legLength);
        if (wanted.Length() is > 0 and var size) wanted *= most * MathF.Tanh(size / most) / size;
        speed += delta * pull * (pull * (wanted - lean) - 2 * damping * speed);
        lean += speed * delta;
    }

    public void Lean(Pose pose, int hips, float weight)
    {
        var now = lean * weight;
        if (now.Length() < still) return;

        var tilt = new Vector3(now.Z, 0, -now.X);
        pose.Bend(pose.Model.NeckNodes, -looksLevel * tilt);
        pose.Bend(pose.Model.TailNodes, -trails * tilt);
        pose.Local.Moves[hips] += (now * carried - Vector3.UnitY * (now.Length() * sinks)) * legLength;
        pose.Local.Turns[hips] = Turn.By(tilt) * pose.Local.Turns[hips];
    }
}
