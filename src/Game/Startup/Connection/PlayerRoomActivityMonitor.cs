namespace PexloGames;

/// <summary>Tells pages when the player enters or leaves a room and when others come and go.</summary>
public sealed class PlayerRoomActivityMonitor : PexloNetBehaviour
{
    public Signal RoomCountChanged { get; } = new();
    public Signal RoomChanged { get; } = new();

    protected override void OnCreatedRoom() => RoomChanged.Raise();
    protected override void OnJoinedRoom() => RoomChanged.Raise();
    protected override void OnNetPlayerConnected(NetPlayer player) => RoomCountChanged.Raise();
    protected override void OnNetPlayerDisconnected(NetPlayer player) => RoomCountChanged.Raise();
}
