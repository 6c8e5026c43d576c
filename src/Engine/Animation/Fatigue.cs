using System.Numerics;

namespace Engine;

/// <summary>Lets the neck hang and sway, as if there were no strength left in it.</summary>
sealed class Fatigue
{
    const float hangs = 38, sways = 9, swaysPerSecond = 0.35f, secondsToChange = 0.7f, still = 0.01f;

    float shown, swung;

    public bool IsIdle => shown < still;

    /// <param name="share">From 0, fresh, to 1.</param>
    public void Step(Pose pose, float share, float delta)
    {
        shown = float.Lerp(shown, share, Damping.Share(secondsToChange, delta));
        swung = (swung + delta * swaysPerSecond) % 1;
        pose.Bend(pose.Model.NeckNodes, shown * new Vector3(hangs, 0, sways * MathF.Sin(swung * MathF.Tau)));
    }
}
