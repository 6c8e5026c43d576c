using System.Globalization;

namespace PexloGames;

/// <summary>Sends other players what the rider's movement does not tell: his rank, his companion, and which dinosaur he rides or plays as.</summary>
public sealed class RiderNetworking : PexloNetBehaviour
{
    public const string NET_PROPERTY_RANK = "Rank";

    Rider rider = null!;

    /// <summary>The player to whom this rider belongs.</summary>
    NetPlayer? owner;

    public static int RankOf(NetPlayer player) => player.Properties.GetWithin(NET_PROPERTY_RANK, 1, PlayerXpBank.MAX_PLAYER_LEVEL);

    static string Now => TimeProvider.Now.ToString("h:mm:ss tt", CultureInfo.InvariantCulture);

    public void OnBecameDino() => SendMount(null);

    void SendDataToNewPlayer(NetPlayer newPlayer)
    {
        ShowCompanion(newPlayer);
        SendMount(newPlayer);
    }

    void ShowCompanion(NetPlayer player)
    {
        if (rider.battleEntity.Companions.Present is { } companion) rider.battleEntity.SpawnCompanion(companion, player);
    }

    /// <summary>Sends the rider's mount to one player, or to everybody if none is given.</summary>
    void SendMount(NetPlayer? singleTarget)
    {
        if (rider.MountedDino is not { } dino || rider.mountingController.IsGettingOff) return;

        if (!NetworkRoomInfo.IsStoryRoom)
        {
            rider.pvpPlayer.SendPlayerData(dino, singleTarget);
            return;
        }
        rider.mountingController.MountInstant(dino, singleTarget);
        if (!rider.PlayingAsDino || dino.netView is not { } view) return;

        if (singleTarget is null) netView!.Call(nameof(RiderPlayAsDino.SetPlayingAsDino), To.Others, true, view.ViewId);
        else netView!.Call(nameof(RiderPlayAsDino.SetPlayingAsDino), singleTarget, true, view.ViewId);
    }

    static void PublishRank() => Net.LocalPlayer.Properties.Set(NET_PROPERTY_RANK, OversightModel.Instance.PlayerXpBank.PlayerLevel);

    static void OnPlayerLevelUp(object? sender, IntIdEventArgs args)
    {
        Debug.Log("Sent player level up");
        PublishRank();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        rider = Object.Get<Rider>()!;
    }

    protected override void OnStarted()
    {
        if (netView is { IsMine: false, Owner: { } player })
        {
            owner = player;
            NetPlayersManager.instance?.AddOtherPlayerGo(player, Object);
            return;
        }
        PublishRank();
        Hear(OversightModel.Instance.PlayerXpBank.PlayerLevelChanged, OnPlayerLevelUp);
    }

    protected override void OnNetPlayerConnected(NetPlayer player)
    {
        if (netView is not { IsMine: true }) return;

        Debug.Log("OnNetPlayerConnected " + Now);
        NetInstantiateManager.instance?.WhenReady(player, this, SendDataToNewPlayer);
    }

    /// <summary>In a new room, and after a return, nobody knows the state of these views: they write all of it again.</summary>
    protected override void OnJoinedRoom()
    {
        if (netView is not { IsMine: true }) return;

        Debug.Log("OnJoinedRoom " + Now);
        foreach (var other in Net.Players)
            if (!other.IsLocal) ShowCompanion(other);
        if (SceneLoader.loadingScene || NetworkRoomInfo.IsTeamPvPRoom) SendMount(null);
        else // he is in the middle of his game, and must not feel that he takes his seat anew
            foreach (var other in Net.Players)
                if (!other.IsLocal) SendMount(other);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        if (owner is not null) NetPlayersManager.instance?.RemoveOtherPlayerGo(owner);
    }
}
