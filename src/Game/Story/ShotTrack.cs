namespace PexloGames;

/// <summary>One shot of a film: the path of the camera and what it looks at.</summary>
[ContentRecord]
public sealed class Shot : TrackClip
{
    public Vector3 from, to;
    public Vector3 seen;

    /// <summary>The point it looks at in the end. If it is null, the point stays the same.</summary>
    public Vector3? seenAtEnd;

    /// <summary>If set, the points are relative to this object at the beginning of the shot.</summary>
    public SceneObject? around;

    public float fieldOfView = 40, fieldOfViewAtEnd;

    /// <summary>True if the camera starts and stops slowly. Otherwise it moves evenly, as if it had moved before the cut.</summary>
    public bool rests;
}

/// <summary>A timeline track that plays the shots one after the other.</summary>
public sealed class ShotTrack : Track<Shot>
{
    public VirtualCamera camera = null!;

    Shot? shown;
    Matrix4x4 place;

    protected override void OnBegun()
    {
        shown = null;
        OnPlayed();
    }

    protected override void OnPlayed()
    {
        if (camera.Alive() is not { } eye || clips.FindLast(shot => Time >= shot.start) is not { } shot) return;

        if (shot != shown)
        {
            shown = shot;
            place = shot.around.Alive()?.ToWorld ?? Matrix4x4.Identity;
        }
        float share = Math.Clamp((Time - shot.start) / shot.seconds, 0, 1);
        if (shot.rests) share = Numbers.Soft(share);

        var at = Vector3.Transform(Vector3.Lerp(shot.from, shot.to, share), place);
        var seen = Vector3.Transform(Vector3.Lerp(shot.seen, shot.seenAtEnd ?? shot.seen, share), place);
        (eye.Object.Position, eye.Object.Rotation) = (at, Turn.Look(seen - at));
        eye.lens.fieldOfView = Numbers.Lerp(shot.fieldOfView, shot.fieldOfViewAtEnd > 0 ? shot.fieldOfViewAtEnd : shot.fieldOfView, share);
    }
}
