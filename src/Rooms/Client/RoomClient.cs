namespace Rooms;

/// <summary>
/// The game's way to other players. Nothing here blocks, and nothing happens outside <see cref="Update"/> but what is said to happen at once.
/// </summary>
/// <param name="line">The way to the service: <see cref="UdpLine"/>, or <see cref="MemoryLine"/> for a service in this process.</param>
/// <param name="clock">Seconds of real time, from any beginning.</param>
public sealed class RoomClient(ILine line, IRoomEvents events, Func<double> clock) : IDisposable
{
    /// <summary>Takes what has arrived and sends what is due. Once a frame, before anything else of the game.</summary>
    public void Update() => throw new NotImplementedException();

    /// <summary>Breaks the connection off without a word to the game.</summary>
    public void Dispose() => _ = (line, events, clock);

    // Connection

    /// <summary>Begins to connect. Ignored while a connection or an attempt stands. Players of other game versions are never met.</summary>
    public void Connect(string gameVersion, string? region = null) => throw new NotImplementedException();

    /// <summary>Ends the connection or the offline mode; "disconnected" follows in the next update.</summary>
    public void Disconnect() => throw new NotImplementedException();

    /// <summary>After a loss: connects again, then returns to the last room and the place in it. False when a connection or an attempt stands.</summary>
    public bool ReconnectAndRejoin() => throw new NotImplementedException();

    /// <summary>A service of one's own, for one player, in place of the real one.</summary>
    public bool OfflineMode { get; set; }

    public string Region { get; } = "";

    // State

    public ConnectionState Connection { get; }
    public ClientState State { get; }
    public bool IsConnected => Connection == ConnectionState.Connected;
    public bool InLobby { get; }
    public bool InRoom => Room is not null;

    /// <summary>Milliseconds there and back; 0 offline.</summary>
    public int Ping { get; }

    /// <summary>Seconds that are the same for everybody at the service. It stands still within a frame and never runs backwards while connected.</summary>
    public double ServiceTime { get; }

    // Options

    /// <summary>Enter the lobby after connecting and after leaving a room.</summary>
    public bool JoinsLobby { get; set; } = true;

    public int SendsPerSecond { get; set; } = 60;

    /// <summary>How often the views write their state.</summary>
    public int SerialisationsPerSecond { get; set; } = 10;

    /// <summary>Tell every step in the log, not only what goes wrong.</summary>
    public bool LogsSteps { get; set; }

    /// <summary>
    /// While true, what the room does waits, in order; the connection stays alive, and everything about connection and lobby goes on.
    /// </summary>
    public bool IsPaused { get; set; }

    /// <summary>Sends everything outgoing now, not with the next update.</summary>
    public void SendNow() => throw new NotImplementedException();

    // Lobby and rooms. The answers are events.

    /// <summary>The visible rooms of this game version in a steady order.</summary>
    public IReadOnlyList<RoomListing> Listings { get; } = [];

    public Room? Room { get; }

    public void JoinLobby() => throw new NotImplementedException();
    public void CreateRoom(string name, RoomOptions options) => throw new NotImplementedException();
    public void JoinRoom(string name) => throw new NotImplementedException();

    /// <summary>Enters any open and visible room with a free place whose listed properties contain exactly these.</summary>
    public void JoinRandomRoom(IReadOnlyDictionary<string, object?> properties, int maxPlayers) => throw new NotImplementedException();

    /// <param name="inactive">Keep the place for a while, as after a lost connection.</param>
    public void LeaveRoom(bool inactive = false) => throw new NotImplementedException();

    // Players

    /// <summary>The same object for as long as the client lives. Name and properties go along into every room.</summary>
    public Player LocalPlayer => throw new NotImplementedException();

    public string PlayerName { get; set; } = "";

    /// <summary>One player of the room decides for all. Outside a room everybody is their own master.</summary>
    public bool IsMaster { get; }

    /// <summary>Hands the master's role over; the service confirms it to everybody.</summary>
    public void SetMaster(Player player) => throw new NotImplementedException();

    // Views

    /// <summary>What may be called on views here.</summary>
    public CallTable Calls { get; } = new();

    /// <summary>A free number for a view of the local player.</summary>
    public int NewViewId(Predicate<int> isTaken) => throw new NotImplementedException();

    /// <summary>Calls something on a view, in order with everything else sent. Outside a room only the local part runs.</summary>
    public void Call(int view, string name, To to, params object[] arguments) => throw new NotImplementedException();

    public void Call(int view, string name, Player to, params object[] arguments) => throw new NotImplementedException();

    /// <summary>Sends a part of an own view's state to everybody else, reliably and in order.</summary>
    public void SendStream(int view, int part, ReadOnlySpan<byte> data) => throw new NotImplementedException();
}
