namespace PexloGames;

/// <summary>Tells menus that the room, or who is in it, has changed.</summary>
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
