namespace PexloGames;

/// <summary>Tells pages when the player enters or leaves a room and when others come and go.</summary>
public sealed class PlayerRoomActivityMonitor : PexloNetBehaviour
{
    public event Action? RoomCountChanged, RoomChanged;

    public void Follow(Action refresh)
    {
        RoomCountChanged += refresh;
        RoomChanged += refresh;
    }

    public void Forget(Action refresh)
    {
        RoomCountChanged -= refresh;
        RoomChanged -= refresh;
    }

    protected override void OnCreatedRoom() => RoomChanged?.Invoke();
    protected override void OnJoinedRoom() => RoomChanged?.Invoke();
    protected override void OnNetPlayerConnected(NetPlayer player) => RoomCountChanged?.Invoke();
    protected override void OnNetPlayerDisconnected(NetPlayer player) => RoomCountChanged?.Invoke();
}
