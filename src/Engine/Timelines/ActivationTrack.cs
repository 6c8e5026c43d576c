/*
 * Switches an object on while at least one clip is playing and off otherwise; at the end it
 * evaluates the clips once more or restores the state stored at the start.
 */
namespace Engine;

[ContentRecord]
public sealed class ActivationClip : TrackClip;

public enum Afterwards
{
    /// <summary>Active if a clip lasts until the end of the timeline.</summary>
    AsAtTheEnd,
    AsBefore,
}

/// <summary>Activates its target during its clips.</summary>
public sealed class ActivationTrack : Track<ActivationClip>
{
    public SceneObject? target;
    public Afterwards afterwards;

    bool wasActive;

    protected override void OnBegun()
    {
        wasActive = target.Alive()?.ActiveSelf == true;
        // Sets the state for time 0 at once, after the old one has been stored.
        OnPlayed();
    }

    protected override void OnPlayed()
    {
        if (target.Alive() is not { } thing) return;

        bool isOn = false;
        foreach (var clip in clips) isOn |= IsNow(clip);
        thing.ActiveSelf = isOn;
    }

    protected override void OnEnded()
    {
        if (afterwards == Afterwards.AsAtTheEnd) OnPlayed();
        else if (target.Alive() is { } thing) thing.ActiveSelf = wasActive;
    }
}
