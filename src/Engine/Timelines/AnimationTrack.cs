namespace Engine;

[ContentRecord]
public sealed class AnimationTrackClip : TrackClip
{
    /// <summary>A state of the animator's controller. It is faded into over fadeIn.</summary>
    public string state = "";
}

/// <summary>Takes a character through states of its controller.</summary>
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

    /// <summary>If the player skipped something, the last clip is seen as far as it would have come.</summary>
    protected override void OnEnded()
    {
        const float noticed = 0.1f;
        if (clips.Count == 0 || Duration - seen < noticed || target.Alive() is not { } character) return;

        character.Play(clips[^1].state, Math.Clamp((Duration - clips[^1].start) / clips[^1].seconds, 0, 1));
    }
}
