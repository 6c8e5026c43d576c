namespace Rooms;

/// <summary>
/// The events of a client. They are raised on the thread that calls <see cref="RoomClient.Update"/>, once and in order. An exception in one
/// of them is logged and does not stop the others.
/// </summary>
public interface IRoomEvents
{
    /// <summary>The client is connected to the service. With <see cref="RoomClient.JoinsLobby"/> it enters the lobby by itself.</summary>
    void ConnectedToMaster() { }

    void LobbyJoined() { }
    void LobbyLeft() { }

    /// <summary><see cref="RoomClient.Listings"/> has changed.</summary>
    void RoomListUpdated() { }

    /// <summary>The room was created for this player. <see cref="RoomJoined"/> follows.</summary>
    void RoomCreated() { }

    void CreateFailed(short code, string reason) { }
    void JoinFailed(short code, string reason) { }
    void RandomJoinFailed(short code, string reason) { }
    void RoomJoined() { }

    /// <summary>The player has left the room and is still connected. If the connection ends too, only <see cref="Disconnected"/> is raised.</summary>
    void RoomLeft() { }

    void PlayerConnected(Player player) { }

    /// <summary>The player was removed from the list. Everything that belongs to his number has to be removed.</summary>
    void PlayerDisconnected(Player player) { }

    void PlayerRenamed(Player player) { }

    void MasterSwitched(Player master) { }

    /// <summary>Also raised for the client's own changes.</summary>
    void RoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) { }

    /// <summary>Also raised for the client's own changes, unless they were made outside a room.</summary>
    void PlayerPropertiesChanged(Player player, IReadOnlyDictionary<string, object?> changed) { }

    /// <summary>An attempt to connect has failed. <see cref="Disconnected"/> is not raised.</summary>
    void FailedToConnect(LostCause cause) { }

    /// <summary>The connection was lost. <see cref="Disconnected"/> follows.</summary>
    void ConnectionFailed(LostCause cause) { }

    void Disconnected() { }

    /// <summary>The service is full. <see cref="FailedToConnect"/> follows.</summary>
    void PlayerLimitReached() { }

    /// <summary>A remote call on a view. It was already compared with the <see cref="CallTable.Accept">registered</see> calls.</summary>
    void Called(RemoteCall call) { }

    /// <summary>
    /// Views have to write their state. It is raised <see cref="RoomClient.SerialisationsPerSecond"/> times a second, even if nobody else
    /// is in the room, and less often on a slow connection.
    /// </summary>
    void StreamsDue() { }

    /// <summary>Somebody has missed states, so the next ones have to be complete.</summary>
    void StatesMissed() { }

    /// <summary>A part of a view's state from its owner. The data is valid only during the call.</summary>
    void StreamReceived(int view, int part, double sentAt, ReadOnlySpan<byte> data) { }

    void Log(LogKind kind, string text) { }
}

public enum LogKind { Step, Dropped, Error }
