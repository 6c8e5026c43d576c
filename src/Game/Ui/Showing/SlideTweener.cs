namespace PexloGames;

/// <summary>Slides its object to the place where it rests, wherever the window's shape or a list puts that meanwhile.</summary>
public sealed class SlideTweener : Tweener
{
    /// <summary>Where it comes from, seen from its resting place.</summary>
    public Vector3 way;

    Vector3 rest;
    Vector3? put;

    protected override void Apply(float share)
    {
        if (Object.LocalPosition != put) rest = Object.LocalPosition;
        put = rest + way * (1 - share);
        Object.LocalPosition = put.Value;
    }
}
