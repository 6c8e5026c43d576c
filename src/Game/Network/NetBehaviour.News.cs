/*
 * Passes each event of the session on to the NetBehaviour components of the registered objects.
 * PexloNetBehaviour adds and removes its object here, while NetSession derives from this class and
 * so has the event methods. Each of them wraps its arguments in a delegate for Tell, which runs it
 * on one component after another. The virtual ones are those that NetSession extends with work of
 * its own. Being nested in NetBehaviour lets this class call the protected handlers.
 */
namespace PexloGames;

public abstract partial class NetBehaviour
{
    /// <summary>Distributes events of the connection, the lobby and the room to the components that listen, in order.</summary>
    internal abstract class News
    {
        readonly List<SceneObject> targets = [];

        public void AddTarget(SceneObject target)
        {
            // An object with two PexloNetBehaviour components registers twice; without this check
            // its components would hear each event twice.
            if (!targets.Contains(target)) targets.Add(target);
        }

        public void RemoveTarget(SceneObject target) => targets.Remove(target);

        public virtual void ConnectedToMaster() => Tell(static one => one.OnConnectedToMaster());
        public void LobbyJoined() => Tell(static one => one.OnJoinedLobby());
        public void LobbyLeft() => Tell(static one => one.OnLeftLobby());
        public void RoomListUpdated() => Tell(static one => one.OnRoomListUpdated());
        public void RoomCreated() => Tell(static one => one.OnCreatedRoom());
        public void CreateFailed(short code, string reason) => Tell(one => one.OnCreateRoomFailed(code, reason));
        public void JoinFailed(short code, string reason) => Tell(one => one.OnJoinRoomFailed(code, reason));
        public void RandomJoinFailed(short code, string reason) => Tell(one => one.OnRandomJoinFailed(code, reason));
        public virtual void RoomJoined() => Tell(static one => one.OnJoinedRoom());
        public void RoomLeft() => Tell(static one => one.OnLeftRoom());
        public virtual void PlayerConnected(NetPlayer player) => Tell(one => one.OnNetPlayerConnected(player));
        public virtual void PlayerDisconnected(NetPlayer player) => Tell(one => one.OnNetPlayerDisconnected(player));
        public void PlayerRenamed(NetPlayer player) => Tell(one => one.OnNetPlayerRenamed(player));
        public virtual void MasterSwitched(NetPlayer master) => Tell(one => one.OnMasterSwitched(master));
        public void RoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) => Tell(one => one.OnRoomPropertiesChanged(changed));
        public void PlayerPropertiesChanged(NetPlayer player, IReadOnlyDictionary<string, object?> changed) =>
            Tell(one => one.OnPlayerPropertiesChanged(player, changed));
        public virtual void FailedToConnect(LostCause cause) => Tell(one => one.OnFailedToConnect(cause));
        public void ConnectionFailed(LostCause cause) => Tell(one => one.OnConnectionFailed(cause));
        public void Disconnected() => Tell(static one => one.OnDisconnected());
        public void PlayerLimitReached() => Tell(static one => one.OnPlayerLimitReached());

        void Tell(Action<NetBehaviour> what)
        {
            targets.RemoveAll(static target => !target.IsAlive);
            // Both loops use copies, because a handler may create or destroy objects, and changing
            // a list during foreach throws. A target added meanwhile first hears the next event.
            foreach (var target in targets.ToArray())
                foreach (var listener in target.GetAll<NetBehaviour>().ToArray())
                {
                    // An earlier handler of the same event may have destroyed this component,
                    // which is still in the copy.
                    if (!listener.IsAlive) continue;
                    try
                    {
                        what(listener);
                    }
                    catch (Exception e)
                    {
                        // The exception ends here, so the remaining listeners still get the event.
                        Log.Error($"{target.Path}, {listener.GetType().Name}: {e}", listener);
                    }
                }
        }
    }
}
