namespace PexloGames;

/// <summary>Lets the player play as a dinosaur, with rider and saddle invisible.</summary>
public sealed class RiderPlayAsDino : NetBehaviour
{
    Rider rider = null!;

    public bool PlayingAsDino { get; private set; }

    /// <summary>Changes only this game. One can also play as a dinosaur without a saddle, so its owner tells the others whether it has one.</summary>
    public void SetPlayingAsDino(bool asDino, Dino? dino)
    {
        bool wasDino = PlayingAsDino;
        PlayingAsDino = asDino;
        if (asDino) dino.Alive()?.saddle.Alive()?.ActiveSelf = false;
        else if (wasDino && IsMine) dino.Alive()?.ShowNewSaddle();
        bool isHidden = asDino || !IsMine && NetPlayersManager.instance is { IsHidingOtherPlayers: true };
        rider.riderAnim.Object.SetLayer((int)(isHidden ? Layers.Invisible : Layers.Players), effectChildren: true);
    }

    /// <summary>Changes all games. Works only while a dinosaur is mounted.</summary>
    public void SetPlayingAsDino(bool asDino)
    {
        if (rider.MountedDino is not { } dino) return;

        if (dino.netView is { ViewId: not 0 } view && netView is { } own) own.Call(nameof(SetPlayingAsDino), To.All, asDino, view.ViewId);
        else SetPlayingAsDino(asDino, dino);
    }

    [Remote(From.Owner, Rule.Ride)]
    public void SetPlayingAsDino(bool asDino, int targetViewID)
    {
        Debug.Log("Set playing as dino");
        if (rider.mountingController.FindDino(targetViewID) is { } dino) SetPlayingAsDino(asDino, dino);
    }

    protected override void OnCreated() => rider = Object.Get<Rider>()!;
}
