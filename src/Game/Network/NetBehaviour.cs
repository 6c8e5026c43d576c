namespace PexloGames;

/// <summary>A component that uses its object's network view and can receive events of the connection, the lobby and the room.</summary>
public abstract partial class NetBehaviour : Component
{
    NetView? own;

    /// <summary>The view on the same object.</summary>
    public NetView? netView => own.Alive() ?? (own = Object.Get<NetView>());

    /// <summary>True if this game controls the object, or if the object is not shared.</summary>
    public bool IsMine => netView?.IsMine ?? true;

    // The events. Every component of an object that has a PexloNetBehaviour receives them, even if it is disabled.

    protected virtual void OnConnectedToMaster() { }
    protected virtual void OnJoinedLobby() { }
    protected virtual void OnLeftLobby() { }

    /// <summary><see cref="Net.Listings"/> has changed.</summary>
    protected virtual void OnRoomListUpdated() { }

    /// <summary>The player has created a new room. <see cref="OnJoinedRoom"/> follows.</summary>
    protected virtual void OnCreatedRoom() { }
    protected virtual void OnCreateRoomFailed(short code, string reason) { }
    protected virtual void OnJoinRoomFailed(short code, string reason) { }
    protected virtual void OnRandomJoinFailed(short code, string reason) { }
    protected virtual void OnJoinedRoom() { }

    /// <summary>The player has left the room and is still connected. If the connection is lost too, <see cref="OnDisconnected"/> comes instead.</summary>
    protected virtual void OnLeftRoom() { }

    protected virtual void OnNetPlayerConnected(NetPlayer player) { }
    protected virtual void OnNetPlayerDisconnected(NetPlayer player) { }
    protected virtual void OnMasterSwitched(NetPlayer master) { }

    /// <summary>This event and the next two also come for changes that this game made itself.</summary>
    protected virtual void OnNetPlayerRenamed(NetPlayer player) { }
    protected virtual void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) { }
    protected virtual void OnPlayerPropertiesChanged(NetPlayer player, IReadOnlyDictionary<string, object?> changed) { }

    protected virtual void OnFailedToConnect(LostCause cause) { }

    /// <summary>An existing connection broke. <see cref="OnDisconnected"/> follows.</summary>
    protected virtual void OnConnectionFailed(LostCause cause) { }
    protected virtual void OnDisconnected() { }
    protected virtual void OnPlayerLimitReached() { }
}
