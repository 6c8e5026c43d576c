/*
 * Answers where each control of a clip stands at a time from 0 to 1, fitted to one creature. The
 * constructor gathers the keys into one curve for each control, scaled by the rig's tuning; Moved
 * adds the waves, and Write puts the sums into the controls for the solver.
 */
namespace Modeller.Creatures;

/// <summary>How one clip moves the controls of one creature.</summary>
sealed class ClipMotion
{
    readonly Dictionary<Control, KeyCurve> curves = [];
    readonly Rig rig;

    public ClipDescription Clip { get; }
    /// <summary>Large animals move slower.</summary>
    public float Seconds { get; }
    public float Size { get; }

    public ClipMotion(ClipDescription clip, Rig rig)
    {
        (Clip, this.rig) = (clip, rig);
        // A hip at 12 gives 2, so the clip takes twice as long as at 3.
        Size = rig.IsHuman ? 1 : MathF.Sqrt(rig.Height / 3);
        Seconds = clip.Seconds * Size * rig.Tuning.Factor("time");
        foreach (var control in clip.Keys.GroupBy(key => key.Control))
        {
            var keys = control.Select(key => (key.Time, key.Value * Factor(control.Key))).ToList();
            // A one-shot starts and ends at zero where no key says otherwise; with hold, the last
            // key is not led back.
            if (!clip.Loop && keys.All(key => key.Time > 0)) keys.Add((0, default));
            if (!clip.Loop && !clip.Hold && keys.All(key => key.Time < 1)) keys.Add((1, default));
            curves[control.Key] = new(keys, clip.Loop);
        }
    }

    float Factor(Control control) => rig.Tuning.Factor(control.ToString().ToLowerInvariant());

    public Vector3 Key(Control control, float time) => curves.TryGetValue(control, out var curve) ? curve.At(time) : default;

    public Vector3 Waves(Control control, float time, int joint = 0)
    {
        Vector3 sum = default;
        foreach (var wave in Clip.Waves)
            if (wave.Control == control) sum[wave.Axis] += wave.At(time, joint) * Factor(control);
        return sum;
    }

    public Vector3 Moved(Control control, float time) => Key(control, time) + Waves(control, time);

    public void Write(Controls controls, float time)
    {
        foreach (var control in Controls.All) controls[control] = Moved(control, time);
    }
}
