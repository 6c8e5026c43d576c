namespace Engine;

[ContentRecord]
public sealed class AnimationTrackClip : TrackClip
{
    /// <summary>The name of a state in the animator's controller. fadeIn is the length of the transition.</summary>
    public string state = "";
}

/// <summary>Plays states of an animator's controller.</summary>
public sealed class AnimationTrack : Track<AnimationTrackClip>
{
    public Animator? target;

    int begun;
    float seen;

    protected override void OnBegun()
    {
        (begun, seen) = (0, 0);
        clips.Sort(static (a, b) => a.start.CompareTo(b.start));
    }

    protected override void OnPlayed()
    {
        seen = Time;
        for (; begun < clips.Count && clips[begun].start <= Time; begun++) target.Alive()?.CrossFade(clips[begun].state, clips[begun].fadeIn);
    }

    /// <summary>If the player has skipped something, shows the last clip at its final position.</summary>
    protected override void OnEnded()
    {
        const float leastSeconds = 0.1f;
        if (clips.Count == 0 || Duration - seen < leastSeconds || target.Alive() is not { } character) return;

        character.Play(clips[^1].state, Math.Clamp((Duration - clips[^1].start) / clips[^1].seconds, 0, 1));
    }
}
