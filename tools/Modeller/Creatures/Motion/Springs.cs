/*
 * Simulates a chain of joints over a clip and returns the turns of each frame. Run advances turns
 * and speeds in small steps through Step, which pulls each joint toward its share of the key and
 * pushes it against the body's acceleration. Afterwards a loop has its ends joined, and a clip
 * that neither loops nor holds is faded out. Run needs at least two frames.
 */
namespace Modeller.Creatures;

/// <summary>
/// Follow-through: each joint of a neck or tail hangs on a spring, drawn by its keys and thrown about by the body's own
/// movement. So a tail arrives late, swings on, and whips.
/// </summary>
sealed class Springs(ClipMotion motion, Control control, int joints, float frequency, float damping, float drag)
{
    const float limit = 42, stepsPerSecond = 240, secondsPerLook = .02f;

    readonly Vector3[] turns = new Vector3[joints], speeds = new Vector3[joints];

    /// <summary>The turn of every joint in every frame.</summary>
    public Vector3[][] Run(int frames)
    {
        var recorded = new Vector3[frames][];
        for (int i = 0; i < joints; i++) turns[i] = motion.Key(control, 0) / joints;

        // One second in 33 frames gives 7.5, so 8 steps a frame; very short frames still get 4.
        int steps = Math.Max(4, (int)MathF.Ceiling(motion.Seconds / (frames - 1) * stepsPerSecond));
        // A loop runs some laps first, so that it closes.
        for (int lap = 0; lap < (motion.Clip.Loop ? 4 : 1); lap++)
            for (int frame = 0; frame < frames; frame++)
            {
                // The copy keeps later steps from changing this frame. Each lap overwrites the one
                // before, so only the last is returned.
                recorded[frame] = [.. turns];
                if (frame == frames - 1) break;
                for (int step = 0; step < steps; step++) Step((frame + step / (float)steps) / (frames - 1), motion.Seconds / (frames - 1) / steps);
            }

        if (motion.Clip.Loop) Close(recorded);
        else if (!motion.Clip.Hold) ComeToRest(recorded);
        return recorded;
    }

    void Step(float time, float seconds)
    {
        var wanted = motion.Key(control, time) / joints;
        var turned = Acceleration(at => motion.Moved(Control.Turn, at), time) * drag / joints;
        var thrown = Acceleration(at => motion.Moved(Control.Body, at), time) * .6f * drag / joints;
        for (int i = 0; i < joints; i++)
        {
            // Joints grow softer toward the tip: the last of nine has .6 of the first one's
            // frequency.
            float pull = MathF.Tau * frequency * (1 - .45f * i / joints);
            speeds[i] += seconds * (pull * pull * (wanted - turns[i]) - 2 * damping * pull * speeds[i] - turned - new Vector3(thrown.Y, -thrown.X, 0));
            // Moving by the speed just updated keeps the swing steadier than the old speed would.
            // A key beyond 42 degrees widens the limit, so it can still be reached.
            turns[i] = Vector3.Clamp(turns[i] + speeds[i] * seconds, Vector3.Min(wanted, new(-limit)), Vector3.Max(wanted, new(limit)));
        }
    }

    Vector3 Acceleration(Func<float, Vector3> place, float time)
    {
        // Clip time runs from 0 to 1, so in a clip of 2 seconds .02 seconds are .01. At the ends
        // this looks slightly outside that range.
        float moment = secondsPerLook / motion.Seconds;
        return (place(time + moment) - 2 * place(time) + place(time - moment)) / (secondsPerLook * secondsPerLook);
    }

    void Close(Vector3[][] recorded)
    {
        // turns still holds the end of the last lap. A gap of 2 over five frames adds .5, 1, 1.5
        // and 2, so the last frame equals the first.
        for (int frame = 1; frame < recorded.Length; frame++)
            for (int i = 0; i < joints; i++)
                recorded[frame][i] += (recorded[0][i] - turns[i]) * frame / (recorded.Length - 1f);
    }

    void ComeToRest(Vector3[][] recorded)
    {
        for (int frame = 0; frame < recorded.Length; frame++)
            for (int i = 0; i < joints; i++)
                recorded[frame][i] *= 1 - Curves.Step(.82f, 1, frame / (recorded.Length - 1f));
    }
}
