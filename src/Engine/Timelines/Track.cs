namespace Engine;

/// <summary>One thing that a timeline does. Game code derives its own kinds from Track of a kind of clip.</summary>
public abstract class Track : Component
{
    /// <summary>Where play stands, and where it will end.</summary>
    protected float Time { get; private set; }
    protected float Duration { get; private set; }

    internal abstract float End { get; }
    internal virtual bool FreezesGame => false;

    /// <summary>Play begins: the time to remember how things were.</summary>
    protected virtual void OnBegun() { }

    /// <summary>Each frame of play.</summary>
    protected virtual void OnPlayed() { }

    /// <summary>Play has ended, with Time at the end of the timeline, even if the player skipped the rest.</summary>
    protected virtual void OnEnded() { }

    internal void Begin(float duration)
    {
        (Time, Duration) = (0, duration);
        Run(static track => track.OnBegun());
    }

    internal void Play(float time)
    {
        Time = time;
        Run(static track => track.OnPlayed());
    }

    internal void Finish()
    {
        Time = Duration;
        Run(static track => track.OnEnded());
    }

    void Run(Action<Track> step)
    {
        try
        {
            step(this);
        }
        catch (Exception e)
        {
            Log.Failure(e, this);
        }
    }
}

/// <summary>A clip's place on a track, and how it comes in and goes out.</summary>
[ContentRecord]
public abstract class TrackClip
{
    public float start;
    public float seconds = 1;

    /// <summary>Seconds at its ends over which it counts more and more, or less and less. Clips that overlap pass into each other.</summary>
    public float fadeIn, fadeOut;

    internal float End => start + seconds;
}

/// <summary>A track with clips of a kind.</summary>
public abstract class Track<TClip> : Track where TClip : TrackClip
{
    public List<TClip> clips = [];

    internal override float End
    {
        get
        {
            float last = 0;
            foreach (var clip in clips) last = Math.Max(last, clip.End);
            return last;
        }
    }

    /// <summary>The end of the timeline still belongs to a clip that reaches it.</summary>
    protected bool IsNow(TClip clip) => Time >= clip.start && (Time < clip.End || Time == Duration && clip.End >= Duration);

    /// <summary>How much a clip counts now, 0 to 1.</summary>
    protected float WeightOf(TClip clip)
    {
        if (!IsNow(clip)) return 0;

        float fadeIn = clip.fadeIn, fadeOut = clip.fadeOut;
        foreach (var other in clips)
        {
            if (other.start < clip.start && other.End < clip.End) fadeIn = Math.Max(fadeIn, other.End - clip.start);
            if (other.start > clip.start && other.End > clip.End) fadeOut = Math.Max(fadeOut, clip.End - other.start);
        }
        float come = fadeIn <= 0 ? 1 : (Time - clip.start) / fadeIn, go = fadeOut <= 0 ? 1 : (clip.End - Time) / fadeOut;
        return Math.Clamp(Math.Min(come, go), 0, 1);
    }
}
