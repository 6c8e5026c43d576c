namespace PexloGames;

/// <summary>Decides whom wild dinosaurs notice: the local player, and in survival rooms everybody.</summary>
public sealed class CanTargetDinoStrategy : ICanTarget, ICanTargetSoundMakerStrategy
{
    public bool CanListenToTarget(SoundMaker soundMaker) => CanTarget(soundMaker.Object.Get<NetView>());
    public bool CanTarget(Collider collider) => CanTarget(collider.Object.Get<NetView>());
    public bool CanTarget(Rider? rider) => CanTarget(rider.Alive()?.netView);

    static bool CanTarget(NetView? view) => view.Alive() is { } found && (found.IsMine || NetworkRoomInfo.IsSurvivalRoom);
}
