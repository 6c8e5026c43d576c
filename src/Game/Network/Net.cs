namespace PexloGames;

/// <summary>The connection to other players, the current room and the players in it.</summary>
public static class Net
{
    static readonly PerGame<NetSession?> session = new(() => null, lasting: true);

    internal static NetSession Session => session.Value ??= new NetSession(RunningGame.Current.Setup.Settings);

    /// <summary>Sets another way to reach the room service. Has to be called before the connection is used.</summary>
    public static void Use(Rooms.ILine line, Func<double> clock) => session.Value = new NetSession(line, clock);

    // Connection

    public static bool IsConnected => Session.Client.IsConnected;
    public static bool IsDisconnected => Session.Client.Connection == Rooms.ConnectionState.Disconnected;

    /// <summary>The name of the current step in connecting, such as PeerCreated, Authenticating, JoinedLobby or Joined.</summary>
    public static string DetailedState => Session.StateName;

    /// <summary>Why the last attempt to connect failed; none after a success.</summary>
    public static LostCause LastFailure => Session.LastFailure;

    /// <summary>In offline mode the player has a room of his own, and all calls work as if there were a service.</summary>
    public static bool OfflineMode
    {
        get => Session.Client.OfflineMode;
        set => Session.Client.OfflineMode = value;
    }

    /// <summary>The region whose players meet each other.</summary>
    public static string Region => Session.Client.Region;

    /// <summary>Only players with the same game version meet. The call is ignored while there is a connection or an attempt to connect.</summary>
    /// <param name="region">Empty for the one in the settings.</param>
    public static void Connect(string gameVersion, string region = "") => Session.Connect(gameVersion, region);

    /// <summary>Asks whether the service can be reached. Nothing else changes, so the player can play on in offline mode.</summary>
    /// <param name="found">Called in a later frame if it can.</param>
    public static void LookForService(string gameVersion, Action found) => Session.LookForService(gameVersion, found);

    public static void Disconnect() => Session.Client.Disconnect();

    /// <summary>Returns false if there is no lost room to return to.</summary>
    public static bool ReconnectAndRejoin() => Session.Client.ReconnectAndRejoin();

    /// <summary>True if the game should enter the lobby after connecting and after leaving a room.</summary>
    public static bool JoinsLobby
    {
        get => Session.Client.JoinsLobby;
        set => Session.Client.JoinsLobby = value;
    }

    /// <summary>While true, events of the room are queued, because the objects of the next scene do not exist yet.</summary>
    public static bool IsPaused
    {
        get => Session.Client.IsPaused;
        set => Session.Client.IsPaused = value;
    }

    /// <summary>Sends all queued messages now instead of with the next frame.</summary>
    public static void SendNow() => Session.Client.SendNow();

    /// <summary>Round trip in milliseconds; 0 offline.</summary>
    public static int Ping => Session.Client.Ping;

    public static int SecondsUntilLost => Rooms.RoomClient.SecondsUntilLost;

    /// <summary>The longest that an honest player's answer can take: his line and ours may each stand still until it counts as lost.</summary>
    public static int SecondsOfPatience => 2 * SecondsUntilLost;

    /// <summary>A clock in seconds that is the same for all players.</summary>
    public static double ServiceTime => Session.Client.ServiceTime;

    /// <summary>How many times a second the views send their state.</summary>
    public static int SerialisationsPerSecond => Session.Client.SerialisationsPerSecond;

    // Lobby and rooms

    public static bool InLobby => Session.Client.InLobby;
    public static bool InRoom => Session.Client.InRoom;
    public static NetRoom? Room => Session.Client.Room;

    /// <summary>The visible rooms, oldest first. Only known in the lobby.</summary>
    public static IReadOnlyList<NetListing> Listings => Session.Client.Listings;

    public static void JoinLobby() => Session.Client.JoinLobby();
    public static void CreateRoom(string name, NetRoomOptions options) => Session.Client.CreateRoom(name, options);
    public static void JoinRoom(string name) => Session.Client.JoinRoom(name);

    /// <summary>Joins a room with a free place and exactly these properties. If there is none, the random join fails.</summary>
    /// <param name="preferred">The name of the one to join if it is among them.</param>
    public static void JoinRandomRoom(IReadOnlyDictionary<string, object?> properties, int maxPlayers, string preferred = "") =>
        Session.Client.JoinRandomRoom(properties, maxPlayers, preferred);

    /// <param name="inactive">Keep the place for a while.</param>
    public static void LeaveRoom(bool inactive = false) => Session.Client.LeaveRoom(inactive);

    // Players

    /// <summary>The object stays the same in every room, with its name and properties.</summary>
    public static NetPlayer LocalPlayer => Session.Client.LocalPlayer;

    /// <summary>The local player's name, as others see it.</summary>
    public static string PlayerName
    {
        get => Session.Client.PlayerName;
        set
        {
            Session.Client.PlayerName = value;
            Session.PlayerRenamed(LocalPlayer);
        }
    }

    public const int LongestName = Rooms.RoomClient.LongestName, LongestRoomName = Rooms.RoomClient.LongestRoomName;

    /// <summary>A name as everybody will see it: without letters that look like nothing.</summary>
    public static string ShownName(string name) => Rooms.RoomClient.ShownName(name);

    /// <summary>All players in the room by number, including the local one. Outside a room, only the local player.</summary>
    public static IReadOnlyList<NetPlayer> Players => Room?.Players ?? Session.Alone;

    public static NetPlayer? FindPlayer(int number) => Room is { } room ? room.Find(number) : number == LocalPlayer.Number ? LocalPlayer : null;

    /// <summary>The player after this one in the list. The first follows the last.</summary>
    public static NetPlayer NextPlayer(NetPlayer after) => Room?.Next(after) ?? LocalPlayer;

    /// <summary>True if this game decides for the whole room. Outside a room it is always true.</summary>
    public static bool IsMaster => Session.Client.IsMaster;

    public static NetPlayer Master => Room?.Master ?? LocalPlayer;

    /// <summary>Passes the master's role to another player. Only the master can do that.</summary>
    public static void SetMaster(NetPlayer player) => Session.Client.SetMaster(player);

    /// <summary>Asks for another master, because this one does not do his work. If most of the others ask too, one of them becomes master.</summary>
    public static void DoubtMaster() => Session.Client.DoubtMaster();

    // Remote calls

    /// <summary>The player whose remote call is running, or null.</summary>
    public static NetPlayer? Sender => Session.Sender;

    /// <summary>When the remote call that is running, or the state that is read, was sent, in <see cref="ServiceTime"/>. It may have been held up for seconds.</summary>
    public static double SentAt => Session.SentAt;
}
