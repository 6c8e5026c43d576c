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

    protected override void OnBegun()
    {
        begun = 0;
        clips.Sort(static (a, b) => a.start.CompareTo(b.start));
    }

    protected override void OnPlayed()
    {
        for (; begun < clips.Count && clips[begun].start <= Time; begun++) target.Alive()?.CrossFade(clips[begun].state, clips[begun].fadeIn);
    }

    /// <summary>Of what was skipped, the last clip is seen as far as it would have come.</summary>
    protected override void OnEnded()
    {
        if (begun == clips.Count || target.Alive() is not { } character) return;

        character.Play(clips[^1].state, Math.Clamp((Duration - clips[^1].start) / clips[^1].seconds, 0, 1));
        begun = clips.Count;
    }
}
