namespace Rooms;

/// <summary>The lobby, the room and who is in it.</summary>
public sealed partial class RoomClient
{
    readonly OrderedDictionary<string, RoomListing> listings = [];

    /// <summary>Changes that the local player made while he was entering the room.</summary>
    readonly Dictionary<string, object?> lateChanges = [];
    string nameAtJoining = "";
    bool entersLobby;

    public bool InLobby { get; private set; }

    /// <summary>The visible rooms with the same version of the game and region, the oldest first. Available in the lobby.</summary>
    public IReadOnlyList<RoomListing> Listings => listings.Values;

    public Room? Room { get; private set; }
    public bool InRoom => Room is not null;

    /// <summary>The same object for the whole life of the client. His name and properties are taken into every room.</summary>
    public Player LocalPlayer { get; }

    /// <summary>The local player's name: plain text, no longer than <see cref="LongestName"/>.</summary>
    public string PlayerName
    {
        get => LocalPlayer.Name;
        set
        {
            LocalPlayer.Name = Names.Clean(value, Names.LongestPlayerName);
            if (!InRoom) return;

            writer.Begin(MessageKind.SetName).Text(PlayerName);
            Send();
        }
    }

    public const int LongestName = Names.LongestPlayerName, LongestRoomName = Names.LongestRoomName;

    /// <summary>A name as everybody will see it.</summary>
    public static string ShownName(string name) => Names.Clean(name, LongestName);

    /// <summary>True if the local player is the master of the room, or is in no room. The master decides for all.</summary>
    public bool IsMaster => Room is null || Room.Master.IsLocal;

    public void JoinLobby()
    {
        if (!MayEnter || InLobby || entersLobby) return;

        writer.Begin(MessageKind.EnterLobby);
        Send();
        entersLobby = true;
    }

    /// <summary>Followed by "room created" and "room joined", or by "create failed".</summary>
    public void CreateRoom(string name, RoomOptions options) => Enter(MessageKind.Create, name, options);

    /// <summary>Followed by "room joined" or "join failed".</summary>
    public void JoinRoom(string name) => Enter(MessageKind.Join, name, new RoomOptions());

    /// <summary>
    /// Joins any open, visible room with a free place, with this limit of players and exactly these listed properties. Followed by "room
    /// joined" or "random join failed".
    /// </summary>
    /// <param name="preferred">The name of the one to join if it is among them.</param>
    public void JoinRandomRoom(IReadOnlyDictionary<string, object?> properties, int maxPlayers, string preferred = "") =>
        Enter(MessageKind.JoinRandom, preferred, new RoomOptions { Properties = properties, MaxPlayers = maxPlayers });

    /// <summary>Leaves the room at once. "Room left" follows.</summary>
    /// <param name="inactive">Keep the place for a while, as after a lost connection.</param>
    public void LeaveRoom(bool inactive = false)
    {
        if (!InRoom) return;

        writer.Begin(MessageKind.Leave).Bool(inactive);
        Send();
        EndRoom();
        State = ClientState.Leaving;
        if (!inactive) lastRoom = null;
    }

    /// <summary>Makes another player the master. Everybody receives "master switched" when it is done.</summary>
    public void SetMaster(Player player)
    {
        if (Room is null || !IsMaster || player == Room.Master) return;

        writer.Begin(MessageKind.SetMaster).Int(player.Number);
        Send();
    }

    /// <summary>Tells the service that the master does not do his work. If most of the others find so too, it chooses one of them.</summary>
    public void DoubtMaster()
    {
        if (Room is null || IsMaster) return;

        writer.Begin(MessageKind.DoubtMaster);
        Send();
    }

    bool MayEnter => State is ClientState.Authenticated or ClientState.JoinedLobby;

    void Enter(MessageKind kind, string name, RoomOptions options, bool onlyReturn = false)
    {
        if (!MayEnter)
        {
            LogStep($"Not the time to enter a room: {State}");
            return;
        }
        options = options with { Properties = Values.Plain(options.Properties) };
        new JoinRequest(kind, name, options, PlayerName, LocalPlayer.Properties) { OnlyReturn = onlyReturn }.Write(writer);
        Send();
        nameAtJoining = PlayerName;
        State = ClientState.Joining;
        lateChanges.Clear();
    }

    void EndRoom()
    {
        roomEndDue |= InRoom;
        Room = null;
        ForgetWaiting();
        LocalPlayer.Properties.ForgetUnconfirmed();
    }

    Player NewPlayer(PlayerRecord record, bool isLocal = false)
    {
        Player player = null!;
        player = new Player(record.Number, isLocal ? record.Name : NameOfOther(record.Name), isLocal, new Properties(record.Properties, changes => IsHere(player) && Write(player, changes)));
        return player;
    }

    /// <summary>False for players who have left the room.</summary>
    bool IsHere(Player player) => player.IsLocal || Room?.Find(player.Number) == player;

    /// <summary>
    /// Applies changes to a player or, if it is null, to the room. Returns false if they are invalid. The service may still revert them.
    /// </summary>
    bool Write(Player? player, IReadOnlyDictionary<string, object?> changes)
    {
        var properties = player?.Properties ?? Room!.Properties;
        string? fault = !changes.Values.All(Values.IsFinite) ? "numbers have to be finite"
            : Values.Merge(properties, changes) is null ? "that is too much"
            : null;
        if (fault is not null)
        {
            events.Log(LogKind.Dropped, $"Properties of {player?.ToString() ?? "the room"} not written: {fault}");
            return false;
        }
        if (InRoom)
        {
            writer.Begin(MessageKind.SetProperties).Int(player?.Number ?? 0).Table(changes);
            Send();
            properties.ExpectConfirmation(changes);
        }
        else if (State == ClientState.Joining)
            foreach (var (key, value) in changes) lateChanges[key] = value;
        return true;
    }
}
