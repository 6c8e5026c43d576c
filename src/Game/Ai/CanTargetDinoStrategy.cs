namespace PexloGames;

/// <summary>Whom wild dinosaurs notice: the player whose game they live in, and everybody where all fight for survival.</summary>
public sealed class CanTargetDinoStrategy : ICanTarget, ICanTargetSoundMakerStrategy
{
    public bool CanListenToTarget(SoundMaker soundMaker) => CanTarget(soundMaker.Object.Get<NetView>());
    public bool CanTarget(Collider collider) => CanTarget(collider.Object.Get<NetView>());
    public bool CanTarget(Rider? rider) => CanTarget(rider.Alive()?.netView);

    static bool CanTarget(NetView? view) => view.Alive() is { } found && (found.IsMine || NetworkRoomInfo.IsSurvivalRoom);
}
