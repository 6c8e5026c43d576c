namespace Engine;

[ContentRecord]
public sealed class CallClip : TrackClip
{
    public Calls what = new();
}

/// <summary>Calls methods when its clips begin. If the player skips the rest, all remaining calls follow at the end, in order.</summary>
public sealed class CallTrack : Track<CallClip>
{
    int called;

    protected override void OnBegun()
    {
        called = 0;
        clips.Sort(static (a, b) => a.start.CompareTo(b.start));
    }

    protected override void OnPlayed()
    {
        while (called < clips.Count && clips[called].start <= Time) clips[called++].what.Run();
    }

    protected override void OnEnded() => OnPlayed();
}
