namespace PexloGames.Tests;

/// <summary>A room service and its players in lock step: nothing happens but what <see cref="Run"/> lets happen, sixty times a simulated second.</summary>
public sealed class Party : IDisposable
{
    readonly MemoryDoor door;
    readonly ServiceSettings settings;
    readonly List<Guest> guests = [];
    RoomService? service;

    public Party(ServiceSettings? settings = null)
    {
        this.settings = settings ?? new ServiceSettings();
        door = new MemoryDoor(() => Now);
        StartService();
    }

    public double Now { get; private set; } = 100;
    public List<string> ServiceLog { get; } = [];

    public void StartService() => service = new RoomService(settings, door, () => Now, ServiceLog.Add);

    public void StopService()
    {
        service?.Dispose();
        service = null;
    }

    /// <summary>It has no time to tell anybody.</summary>
    public void KillService() => service = null;

    public MemoryLine NewLine(string origin = "") => door.NewLine(origin);

    public Guest NewGuest(string name, string origin = "")
    {
        var guest = new Guest(NewLine(origin), () => Now, name);
        guests.Add(guest);
        return guest;
    }

    /// <summary>Connected, and in a room for this scene: a new one if none is open.</summary>
    public Guest NewGuestInRoom(string name, string scene = "Base", string origin = "")
    {
        var guest = NewGuest(name, origin);
        guest.Client.Connect("2.00");
        RunUntil(() => guest.Client.InLobby);
        guest.JoinOrCreate(scene);
        RunUntil(() => guest.Client.InRoom);
        return guest;
    }

    public void Run(double seconds) => Frames((int)Math.Round(seconds * 60));

    public void Frames(int count = 1)
    {
        for (; count > 0; count--)
        {
            Now += 1 / 60.0;
            foreach (var guest in guests) guest.Client.Update();
            service?.Update();
        }
    }

    public void RunUntil(Func<bool> isSo, double seconds = 5)
    {
        for (double end = Now + seconds; !isSo(); Frames())
            Assert.True(Now < end, "It did not happen in time. The service says:\n" + string.Join("\n", ServiceLog));
    }

    public void Dispose()
    {
        foreach (var guest in guests) guest.Client.Dispose();
        StopService();
    }
}

/// <summary>A player who writes down what happens.</summary>
public sealed class Guest : IRoomEvents
{
    public Guest(ILine line, Func<double> clock, string name)
    {
        Line = line as MemoryLine;
        Client = new RoomClient(line, this, clock) { PlayerName = name };
        Client.Calls.Accept("Say", From.Anyone, typeof(string));
        Client.Calls.Accept("Move", From.Owner, typeof(Vector3));
        Client.Calls.Accept("Rule", From.Master);
    }

    public RoomClient Client { get; }
    public MemoryLine? Line { get; }

    /// <summary>Everything told, in order, in few words.</summary>
    public List<string> Told { get; } = [];
    public List<string> Problems { get; } = [];

    /// <summary>What the game does when it is told something.</summary>
    public Dictionary<string, Action> Reactions { get; } = [];
    public Action? WritesStreams { get; set; }

    public IEnumerable<string> ToldSince(ref int read)
    {
        var news = Told.Skip(read).ToList();
        read = Told.Count;
        return news;
    }

    public static Dictionary<string, object?> Scene(string scene, int roomType = 0) => new() { ["s"] = scene, ["rt"] = roomType };

    public void JoinOrCreate(string scene, int roomType = 0)
    {
        Reactions["random join failed 32704"] = () => Client.CreateRoom($"{Client.PlayerName}'s {scene}",
            new RoomOptions { Properties = Scene(scene, roomType), ListedKeys = ["s", "rt"] });
        Client.JoinRandomRoom(Scene(scene, roomType), 12);
    }

    void Tell(string what)
    {
        Told.Add(what);
        if (Reactions.TryGetValue(what, out var reaction)) reaction();
    }

    void IRoomEvents.ConnectedToMaster() => Tell("connected");
    void IRoomEvents.LobbyJoined() => Tell("lobby joined");
    void IRoomEvents.LobbyLeft() => Tell("lobby left");
    void IRoomEvents.RoomListUpdated() =>
        Tell("list " + string.Join(", ", Client.Listings.Select(room => $"{room.Name} {room.PlayerCount}/{room.MaxPlayers}")));
    void IRoomEvents.RoomCreated() => Tell("created");
    void IRoomEvents.CreateFailed(short code, string reason) => Tell($"create failed {code}");
    void IRoomEvents.JoinFailed(short code, string reason) => Tell($"join failed {code}");
    void IRoomEvents.RandomJoinFailed(short code, string reason) => Tell($"random join failed {code}");
    void IRoomEvents.RoomJoined() => Tell("joined");
    void IRoomEvents.RoomLeft() => Tell("left");
    void IRoomEvents.PlayerConnected(Player player) => Tell($"{player.Name} came");
    void IRoomEvents.PlayerDisconnected(Player player) => Tell($"{player.Name} went");
    void IRoomEvents.MasterSwitched(Player master) => Tell($"{master.Name} is master");
    void IRoomEvents.RoomPropertiesChanged(IReadOnlyDictionary<string, object?> changed) => Tell($"room {Words(changed)}");
    void IRoomEvents.PlayerPropertiesChanged(Player player, IReadOnlyDictionary<string, object?> changed) => Tell($"{player.Name} {Words(changed)}");
    void IRoomEvents.FailedToConnect(LostCause cause) => Tell($"failed {cause}");
    void IRoomEvents.ConnectionFailed(LostCause cause) => Tell($"lost {cause}");
    void IRoomEvents.Disconnected() => Tell("disconnected");
    void IRoomEvents.PlayerLimitReached() => Tell("player limit");
    void IRoomEvents.Called(RemoteCall call) => Tell($"{call.Sender.Name}: {call.Name} {string.Join(" ", call.Arguments)}".TrimEnd());
    void IRoomEvents.StreamsDue() => WritesStreams?.Invoke();
    void IRoomEvents.StreamReceived(int view, int part, double sentAt, ReadOnlySpan<byte> data) => Tell($"state {view}.{part} {Convert.ToHexString(data)}");
    void IRoomEvents.Log(LogKind kind, string text) => Problems.Add(text);

    static string Words(IReadOnlyDictionary<string, object?> changed) => string.Join(", ", changed.Select(entry => $"{entry.Key}={entry.Value}"));
}
