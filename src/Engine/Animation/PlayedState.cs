namespace Engine;

/// <summary>A state that an animator is in, with the progress of its clips.</summary>
sealed class PlayedState(int mostClips)
{
    /// <summary>The seconds in which the blend follows a sudden change of a parameter.</summary>
    const float settleSeconds = 0.25f;

    public readonly float[] Weights = new float[mostClips];
    readonly float[] wanted = new float[mostClips];

    public StatePlan Plan = null!;
    public int Index = -1;

    /// <summary>Progress in lengths of the clip; it exceeds 1 when the clip loops. Before is the value at the last update.</summary>
    public double Time, Before;
    public float Length, Speed;

    /// <summary>True if the transition out of the state waits for the end of the clip.</summary>
    public bool EndsByItself;

    public bool IsOn => Index >= 0;

    public void Begin(StatePlan plan, int index, double time, float[] values, float scale)
    {
        Plan = plan;
        Index = index;
        EndsByItself = false;
        Plan.Weigh(values, scale, Weights);
        (Length, Speed) = Plan.Pace(values, scale, Weights);
        Time = Before = time == 0 && Speed < 0 && !plan.Loops ? 1 : time;
    }

    public void Advance(float delta, float[] values, float scale)
    {
        if (Plan.Clips.Length > 1)
        {
            Plan.Weigh(values, scale, wanted);
            float share = Damping.Share(settleSeconds, Math.Abs(delta));
            for (int i = 0; i < Plan.Clips.Length; i++) Weights[i] = float.Lerp(Weights[i], wanted[i], share);
        }
        (Length, Speed) = Plan.Pace(values, scale, Weights);

        Before = Time;
        Time += delta * Speed / Length;
        if (!Plan.Loops) Time = Math.Clamp(Time, 0, 1);
    }

    /// <summary>The seconds until the clip has run this number of times.</summary>
    public float SecondsTo(float runs)
    {
        if (Speed == 0) return float.PositiveInfinity;
        double left = Speed > 0 ? runs - Time : Plan.Loops ? runs + Time : Time;
        return (float)(left * Length / Math.Abs(Speed));
    }

    /// <summary>The clip with the greatest weight.</summary>
    public AnimationClip? MainClip
    {
        get
        {
            int main = 0;
            for (int i = 1; i < Plan.Clips.Length; i++)
                if (Weights[i] > Weights[main]) main = i;
            return Plan.Clips[main].Clip;
        }
    }

    public float SecondsInto(AnimationClip clip) => (float)(Plan.Loops ? Time - Math.Floor(Time) : Time) * clip.Seconds;

    public StateInfo Info => new()
    {
        Name = Plan.Name,
        Length = Speed == 0 ? Length : Length / Math.Abs(Speed),
        NormalisedTime = (float)Time,
        Speed = Speed,
        Loops = Plan.Loops,
        Clip = MainClip,
    };
}
