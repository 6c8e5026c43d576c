namespace PexloGames;

/// <summary>The way to other players: the connection, the room, and who is there.</summary>
public static class Net
{
    static readonly PerGame<NetSession?> session = new(() => null, lasting: true);

    internal static NetSession Session => session.Value ??= new NetSession(RunningGame.Current.Setup.Settings);

    /// <summary>Another way to the room service than through the network, for a game that has not asked for one yet.</summary>
    public static void Use(Rooms.ILine line, Func<double> clock) => session.Value = new NetSession(line, clock);

    // Connection

    public static bool IsConnected => Session.Client.IsConnected;
    public static bool IsDisconnected => Session.Client.Connection == Rooms.ConnectionState.Disconnected;

    /// <summary>The step on the way into a room, by its name: PeerCreated, Authenticating, JoinedLobby, Joined …</summary>
    public static string DetailedState => Session.StateName;

    /// <summary>Play alone, with a room of one's own. Everything else goes on as if there were a service.</summary>
    public static bool OfflineMode
    {
        get => Session.Client.OfflineMode;
        set => Session.Client.OfflineMode = value;
    }

    /// <summary>Where the players come from whom one can meet here.</summary>
    public static string Region => Session.Client.Region;

    /// <summary>Players of other game versions are never met. Ignored while a connection or an attempt stands.</summary>
    /// <param name="region">Empty for the one in the settings.</param>
    public static void Connect(string gameVersion, string region = "") => Session.Connect(gameVersion, region);

    public static void Disconnect() => Session.Client.Disconnect();

    /// <summary>False when it is not the time for it.</summary>
    public static bool ReconnectAndRejoin() => Session.Client.ReconnectAndRejoin();

    /// <summary>Enter the lobby after connecting and after leaving a room.</summary>
    public static bool JoinsLobby
    {
        get => Session.Client.JoinsLobby;
        set => Session.Client.JoinsLobby = value;
    }

    /// <summary>While true, what happens in the room waits for the objects of the next scene.</summary>
    public static bool IsPaused
    {
        get => Session.Client.IsPaused;
        set => Session.Client.IsPaused = value;
    }

    /// <summary>Everything outgoing leaves now, not with the next frame.</summary>
    public static void SendNow() => Session.Client.SendNow();

    /// <summary>Milliseconds there and back; 0 offline.</summary>
    public static int Ping => Session.Client.Ping;

    /// <summary>Seconds that are the same for all players.</summary>
    public static double ServiceTime => Session.Client.ServiceTime;

    /// <summary>How often the views write their state.</summary>
    public static int SerialisationsPerSecond => Session.Client.SerialisationsPerSecond;

    // Lobby and rooms

    public static bool InLobby => Session.Client.InLobby;
    public static bool InRoom => Session.Client.InRoom;
    public static NetRoom? Room => Session.Client.Room;

    /// <summary>The visible rooms, the oldest first. Known in the lobby.</summary>
    public static IReadOnlyList<NetListing> Listings => Session.Client.Listings;

    public static void JoinLobby() => Session.Client.JoinLobby();
    public static void CreateRoom(string name, NetRoomOptions options) => Session.Client.CreateRoom(name, options);
    public static void JoinRoom(string name) => Session.Client.JoinRoom(name);

    /// <summary>A room with a free place and exactly these properties; otherwise the random join fails.</summary>
    public static void JoinRandomRoom(IReadOnlyDictionary<string, object?> properties, int maxPlayers) => Session.Client.JoinRandomRoom(properties, maxPlayers);

    /// <param name="inactive">Keep the place for a while.</param>
    public static void LeaveRoom(bool inactive = false) => Session.Client.LeaveRoom(inactive);

    // Players

    /// <summary>Always the same object. Name and properties go along into every room.</summary>
    public static NetPlayer LocalPlayer => Session.Client.LocalPlayer;

    /// <summary>The local player's name as others see it.</summary>
    public static string PlayerName
    {
        get => Session.Client.PlayerName;
        set
        {
            Session.Client.PlayerName = value;
            Session.PlayerRenamed(LocalPlayer);
        }
    }

    /// <summary>Everybody in the room by number, the local player included; outside a room that one alone.</summary>
    public static IReadOnlyList<NetPlayer> Players => Room?.Players ?? Session.Alone;

    public static NetPlayer? FindPlayer(int number) => Room is { } room ? room.Find(number) : number == LocalPlayer.Number ? LocalPlayer : null;

    /// <summary>Who comes after that player in the list; after the last comes the first.</summary>
    public static NetPlayer NextPlayer(NetPlayer after) => Room?.Next(after) ?? LocalPlayer;

    /// <summary>One player of the room decides for all. Outside a room everybody is their own master.</summary>
    public static bool IsMaster => Session.Client.IsMaster;

    public static NetPlayer Master => Room?.Master ?? LocalPlayer;

    /// <summary>Only the master hands the role over.</summary>
    public static void SetMaster(NetPlayer player) => Session.Client.SetMaster(player);

    // Remote calls

    /// <summary>Whose remote call is running; null outside of one.</summary>
    public static NetPlayer? Sender => Session.Sender;
}
