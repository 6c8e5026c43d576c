namespace Engine;

/// <summary>A track of a timeline. Game code derives its own tracks from <see cref="Track{TClip}"/>.</summary>
public abstract class Track : Component
{
    /// <summary>The current time and the length of the timeline.</summary>
    protected float Time { get; private set; }
    protected float Duration { get; private set; }

    internal abstract float End { get; }
    internal virtual bool FreezesGame => false;

    /// <summary>Called when the timeline starts, to store values that are restored later.</summary>
    protected virtual void OnBegun() { }

    /// <summary>Called in every frame.</summary>
    protected virtual void OnPlayed() { }

    /// <summary>Called at the end, with Time set to the length of the timeline, even if the player has skipped the rest.</summary>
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

/// <summary>The time of a clip on its track, and its fades.</summary>
[ContentRecord]
public abstract class TrackClip
{
    public float start;
    public float seconds = 1;

    /// <summary>The seconds at the beginning and end in which the clip's weight rises and falls. Overlapping clips blend.</summary>
    public float fadeIn, fadeOut;

    internal float End => start + seconds;
}

/// <summary>A track with clips of one type.</summary>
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

    /// <summary>True if the clip is playing. A clip that lasts until the end of the timeline still plays at its last moment.</summary>
    protected bool IsNow(TClip clip) => Time >= clip.start && (Time < clip.End || Time == Duration && clip.End >= Duration);

    /// <summary>The current weight of a clip, from 0 to 1.</summary>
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
