namespace PexloGames;

/// <summary>One view of a film: from where to where the camera goes, and what it looks at meanwhile.</summary>
[ContentRecord]
public sealed class Shot : TrackClip
{
    public Vector3 from, to;
    public Vector3 seen;

    /// <summary>What it looks at in the end; without it, the same as at first.</summary>
    public Vector3? seenAtEnd;

    /// <summary>The points above are told from here, if it is set, as this stands when the shot begins.</summary>
    public SceneObject? around;

    public float fieldOfView = 40, fieldOfViewAtEnd;

    /// <summary>It sets out and comes to rest softly. Otherwise it moves all the time, as if it had begun before the cut.</summary>
    public bool rests;
}

/// <summary>Takes a film's camera from shot to shot, with a cut between them.</summary>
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

        if (shot != shown) (shown, place) = (shot, shot.around.Alive()?.ToWorld ?? Matrix4x4.Identity);
        float share = Math.Clamp((Time - shot.start) / shot.seconds, 0, 1);
        if (shot.rests) share = share * share * (3 - 2 * share);

        var at = Vector3.Transform(Vector3.Lerp(shot.from, shot.to, share), place);
        var seen = Vector3.Transform(Vector3.Lerp(shot.seen, shot.seenAtEnd ?? shot.seen, share), place);
        (eye.Object.Position, eye.Object.Rotation) = (at, Turn.Look(seen - at));
        eye.lens.fieldOfView = Numbers.Lerp(shot.fieldOfView, shot.fieldOfViewAtEnd > 0 ? shot.fieldOfViewAtEnd : shot.fieldOfView, share);
    }
}
