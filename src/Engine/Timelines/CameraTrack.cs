namespace Engine;

[ContentRecord]
public sealed class CameraClip : TrackClip
{
    public VirtualCamera? camera;
}

/// <summary>Makes one virtual camera after another live. A clip without fadeIn cuts.</summary>
public sealed class CameraTrack : Track<CameraClip>
{
    /// <summary>Higher than all priorities in scenes and cutscenes.</summary>
    const int above = 100_000;

    VirtualCamera? shown;

    protected override void OnPlayed()
    {
        CameraClip? now = null;
        foreach (var clip in clips)
            if (IsNow(clip) && (now is null || clip.start > now.start)) now = clip;

        if (now?.camera != shown) Show(now?.camera, now?.fadeIn ?? 0);
    }

    protected override void OnEnded() => Show(null, 0);

    void Show(VirtualCamera? camera, float seconds)
    {
        if (shown.Alive() is { } before) before.priority -= above;
        shown = camera.Alive();
        if (shown.Alive() is not { } next) return;

        next.priority += above;
        next.ComesWithin = seconds;
    }
}
