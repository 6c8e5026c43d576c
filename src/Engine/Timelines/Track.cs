namespace Engine;

/// <summary>A clip's place on a track, and how it comes in and goes out.</summary>
[ContentRecord]
public abstract class TrackClip
{
    public float start;
    public float seconds = 1;

    /// <summary>Seconds at its ends over which it counts more and more, or less and less. Clips that overlap pass into each other.</summary>
    public float fadeIn, fadeOut;
}

/// <summary>One thing that a timeline does. Game code derives its own kinds.</summary>
[Unfinished("timelines")]
public abstract class Track : Component
{
    internal Track() { }
}

/// <summary>A track with clips of a kind.</summary>
public abstract class Track<TClip> : Track where TClip : TrackClip
{
    public List<TClip> clips = [];

    /// <summary>Play begins.</summary>
    protected virtual void OnBegun() { }

    /// <summary>Each frame of play: ask WeightOf each clip.</summary>
    protected virtual void OnPlayed(float time) { }

    /// <summary>Play has ended, at its end or before. The track leaves things as they are after the end.</summary>
    protected virtual void OnEnded() { }

    /// <summary>How much a clip counts now, 0 to 1.</summary>
    protected float WeightOf(TClip clip) => 0;
}
