using System.Numerics;

namespace Engine;

[ContentRecord]
public sealed class MovementClip : TrackClip
{
    /// <summary>The position at the end of the clip, relative to the parent.</summary>
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>True for a constant speed, without a slow start and end.</summary>
    public bool isEven;
}

/// <summary>Moves an object from one position to the next, for example a camera or a boat.</summary>
public sealed class MovementTrack : Track<MovementClip>
{
    public SceneObject? target;

    Vector3 firstPosition;
    Quaternion firstRotation;

    protected override void OnBegun()
    {
        clips.Sort(static (a, b) => a.start.CompareTo(b.start));
        if (target.Alive() is { } thing) (firstPosition, firstRotation) = (thing.LocalPosition, thing.LocalRotation);
    }

    protected override void OnPlayed()
    {
        if (target.Alive() is not { } thing) return;

        var (position, rotation) = (firstPosition, firstRotation);
        foreach (var clip in clips)
        {
            float share = Math.Clamp((Time - clip.start) / Math.Max(clip.seconds, 1e-4f), 0, 1);
            if (!clip.isEven) share = Numbers.Soft(share);
            (position, rotation) = (Vector3.Lerp(position, clip.position, share), Quaternion.Slerp(rotation, clip.rotation, share));
        }
        (thing.LocalPosition, thing.LocalRotation) = (position, rotation);
    }

    protected override void OnEnded() => OnPlayed();
}
