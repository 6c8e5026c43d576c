namespace Rooms;

/// <summary>
/// What a client tells its game, always on the thread that calls <see cref="RoomClient.Update"/>, each thing once and in order.
/// An exception out of one of these is logged and stops nothing else.
/// </summary>
public interface IRoomEvents
{
    /// <summary>The service knows this client now. With <see cref="RoomClient.JoinsLobby"/> the lobby follows by itself.</summary>
    void ConnectedToMaster() { }

    void LobbyJoined() { }
    void LobbyLeft() { }

    /// <summary><see cref="RoomClient.Listings"/> has changed.</summary>
    void RoomListUpdated() { }

    /// <summary>The room did not exist before; <see cref="RoomJoined"/> follows.</summary>
    void RoomCreated() { }

    void CreateFailed(short code, string reason) { }
    void JoinFailed(short code, string reason) { }
    void RandomJoinFailed(short code, string reason) { }
    void RoomJoined() { }

    /// <summary>The room was left and the connection goes on. A room that ends with the connection is told by <see cref="Disconnected"/> alone.</summary>
    void RoomLeft() { }

    void PlayerConnected(Player player) { }

    /// <summary>The player is no longer in the list. Everything that belongs to its number has to go.</summary>
    void PlayerDisconnected(Player player) { }

    void PlayerRenamed(Player player) { }

    void MasterSwitched(Player master) { }

    /// <summary>Own changes are told too.</summary>
    void RoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) { }

    /// <summary>Own changes are told too, unless they were made outside a room.</summary>
    void PlayerPropertiesChanged(Player player, IReadOnlyDictionary<string, object?> changed) { }

    /// <summary>An attempt to connect came to nothing. No <see cref="Disconnected"/> follows.</summary>
    void FailedToConnect(LostCause cause) { }

    /// <summary>A standing connection broke. <see cref="Disconnected"/> follows.</summary>
    void ConnectionFailed(LostCause cause) { }

    void Disconnected() { }

    /// <summary>The service has as many players as it takes. <see cref="FailedToConnect"/> follows.</summary>
    void PlayerLimitReached() { }

    /// <summary>A player calls something on a view. Name, arguments and sender fit what was <see cref="CallTable.Accept">accepted</see>.</summary>
    void Called(RemoteCall call) { }

    /// <summary>
    /// The views write their state now, <see cref="RoomClient.SerialisationsPerSecond"/> times a second, also when nobody else is there to
    /// read it; less often when the line cannot keep up.
    /// </summary>
    void StreamsDue() { }

    /// <summary>Somebody has missed some states, as if he had only just come: the next ones are to be whole.</summary>
    void StatesMissed() { }

    /// <summary>A part of a view's state as its owner wrote it. The data is only valid during the call.</summary>
    void StreamReceived(int view, int part, double sentAt, ReadOnlySpan<byte> data) { }

    void Log(LogKind kind, string text) { }
}

public enum LogKind { Step, Dropped, Error }
