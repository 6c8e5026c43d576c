namespace PexloGames;

/// <summary>Slides its object to its resting place, even if the layout moves that place meanwhile.</summary>
public sealed class SlideTweener : Tweener
{
    /// <summary>The starting point, relative to the resting place.</summary>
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
