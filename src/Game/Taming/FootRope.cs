namespace PexloGames;

/// <summary>A rope around a dinosaur's foot. It falls to the ground when the dinosaur is free.</summary>
public sealed class FootRope : Component
{
    const float secondsToFall = 0.7f, secondsToLie = 12;

    /// <summary>How it lies there: flat and wide.</summary>
    static readonly Vector3 fallen = new(1.6f, 0.15f, 1.6f);

    SceneObject? foot { get => field.Alive(); set; }
    bool isTied;

    public void Tie(SceneObject to)
    {
        foot = to;
        isTied = true;
    }

    public void Fall()
    {
        isTied = false;
        Object.ScaleTo(fallen, secondsToFall).With(Ease.OutQuad);
        Objects.Destroy(Object, secondsToLie);
        Start(Dither.Vanish(Object, secondsToLie));
    }

    protected override void LateTick()
    {
        if (!isTied) return;

        if (foot is { } tied) Object.Position = tied.Position;
        else Objects.Destroy(Object);
    }
}
