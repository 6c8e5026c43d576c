namespace PexloGames;

/// <summary>Lets the player be the dinosaur: rider and saddle are not to be seen.</summary>
public sealed class RiderPlayAsDino : NetBehaviour
{
    Rider rider = null!;

    public bool PlayingAsDino { get; private set; }

    /// <summary>Only in this game: nobody else is told.</summary>
    public void SetPlayingAsDino(bool asDino, Dino? dino)
    {
        PlayingAsDino = asDino;
        dino.Alive()?.saddle.Alive()?.ActiveSelf = !asDino;
        rider.riderAnim.Object.SetLayer((int)(asDino ? Layers.Invisible : Layers.Players), effectChildren: true);
    }

    /// <summary>For everybody, while a dinosaur is mounted.</summary>
    public void SetPlayingAsDino(bool asDino)
    {
        if (rider.MountedDino is not { } dino) return;

        if (dino.netView is { ViewId: not 0 } view && netView is { } own) own.Call(nameof(SetPlayingAsDino), To.All, asDino, view.ViewId);
        else SetPlayingAsDino(asDino, dino);
    }

    [Remote(From.Owner)]
    public void SetPlayingAsDino(bool asDino, int targetViewID)
    {
        Debug.Log("Set playing as dino");
        if (rider.mountingController.FindDino(targetViewID) is { } dino) SetPlayingAsDino(asDino, dino);
    }

    protected override void OnCreated() => rider = Object.Get<Rider>()!;
}
