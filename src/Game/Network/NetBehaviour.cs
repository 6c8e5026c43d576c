namespace PexloGames;

/// <summary>A component that knows its object's network view, and that can hear what happens with connection, lobby and room.</summary>
public abstract partial class NetBehaviour : Component
{
    NetView? own;

    /// <summary>The view of its own object.</summary>
    public NetView? netView => own.Alive() ?? (own = Object.Get<NetView>());

    /// <summary>This game decides about the object, or nobody else knows it.</summary>
    public bool IsMine => netView?.IsMine ?? true;

    // Heard by all of these components of an object that was made a target of the news, also by disabled ones: see PexloNetBehaviour.

    protected virtual void OnConnectedToMaster() { }
    protected virtual void OnJoinedLobby() { }
    protected virtual void OnLeftLobby() { }

    /// <summary><see cref="Net.Listings"/> has changed.</summary>
    protected virtual void OnRoomListUpdated() { }

    /// <summary>The room did not exist before. <see cref="OnJoinedRoom"/> follows.</summary>
    protected virtual void OnCreatedRoom() { }
    protected virtual void OnCreateRoomFailed(short code, string reason) { }
    protected virtual void OnJoinRoomFailed(short code, string reason) { }
    protected virtual void OnRandomJoinFailed(short code, string reason) { }
    protected virtual void OnJoinedRoom() { }

    /// <summary>The connection goes on. When it does not, <see cref="OnDisconnected"/> comes instead.</summary>
    protected virtual void OnLeftRoom() { }

    protected virtual void OnNetPlayerConnected(NetPlayer player) { }
    protected virtual void OnNetPlayerDisconnected(NetPlayer player) { }
    protected virtual void OnMasterSwitched(NetPlayer master) { }

    /// <summary>Also told of own changes, as are the next two.</summary>
    protected virtual void OnNetPlayerRenamed(NetPlayer player) { }
    protected virtual void OnRoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) { }
    protected virtual void OnPlayerPropertiesChanged(NetPlayer player, IReadOnlyDictionary<string, object?> changed) { }

    protected virtual void OnFailedToConnect(LostCause cause) { }

    /// <summary>A standing connection broke. <see cref="OnDisconnected"/> follows.</summary>
    protected virtual void OnConnectionFailed(LostCause cause) { }
    protected virtual void OnDisconnected() { }
    protected virtual void OnPlayerLimitReached() { }
}
