using Rooms;

namespace PexloGames;

/// <summary>
/// Finds out whether the room service would let the player in, while he goes on undisturbed in offline mode. Opening and closing a line
/// may take as long as some frames, so that happens in the background.
/// </summary>
/// <param name="line">Not the one that the player himself uses.</param>
/// <param name="clock">Seconds of real time, from any beginning.</param>
/// <param name="player">For whom it looks. The service may keep a place for him, and needs no second one for the scout.</param>
sealed class NetScout(ILine line, Func<double> clock, RoomClient player) : IRoomEvents
{
    /// <summary>Null while the line is opened or closed.</summary>
    RoomClient? client;
    Action? found;
    bool isLooking;

    /// <param name="found">Called if the service answers. Until then, further calls are ignored.</param>
    public void Look(string gameVersion, string region, Action found)
    {
        if (isLooking) return;

        this.found = found;
        isLooking = true;
        var scout = new RoomClient(line, this, clock) { JoinsLobby = false, UserKey = player.UserKey };
        Background.Run(() =>
        {
            scout.Connect(gameVersion, region);
            return scout;
        }, ready => client = ready, _ => isLooking = false);
    }

    public void Update()
    {
        if (client is not { } scout) return;

        if (player.OfflineMode) scout.Update(); // otherwise he went by himself, and the service would take him for the scout's lost line
        bool isThere = player.OfflineMode && scout.IsConnected;
        if (player.OfflineMode && !isThere && scout.Connection != ConnectionState.Disconnected) return;

        client = null;
        Close(scout);
        if (isThere) found?.Invoke();
    }

    /// <summary>For itself, because a frame in which nobody is looking must not cost memory.</summary>
    void Close(RoomClient scout) => Background.Run(() =>
    {
        scout.Dispose();
        return true;
    }, _ => isLooking = false, _ => isLooking = false);
}
