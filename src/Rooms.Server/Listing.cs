namespace Rooms.Server;

/// <summary>A place in a room that is taken, or kept for a player who may return.</summary>
sealed class Seat(Guid user)
{
    public Guid User => user;
    public Session? Session { get; set; }

    /// <summary>The player's address, if it is known.</summary>
    public string Origin { get; set; } = "";

    public double KeptUntil { get; set; }
}

/// <summary>The lobby's data about a room. Only the lobby assigns places.</summary>
sealed class Listing(Session founder, string name, RoomOptions options, ServedRoom room)
{
    /// <summary>The most bytes that others get to see of its properties. The lists of all rooms together have to fit on a slow line.</summary>
    const int largestTable = 256;

    readonly string gameVersion = founder.GameVersion, region = founder.Region;

    public string Name => name;
    public RoomOptions Options => options;
    public ServedRoom Room => room;
    public List<Seat> Seats { get; } = [];
    public Dictionary<string, object?> Properties { get; } = Listed(options);

    /// <summary>The number of the lobby's last change to this room.</summary>
    public long ChangedAt { get; set; }

    public bool IsFull => Seats.Count >= options.MaxPlayers;

    /// <summary>True if it only waits for players who may return.</summary>
    public bool IsDeserted => Seats.TrueForAll(seat => seat.Session is null);

    public bool IsAllFrom(string origin) => origin != "" && Seats.TrueForAll(seat => seat.Origin == origin);

    public bool IsFor(Session session) => session.GameVersion == gameVersion && session.Region == region;

    public Seat? SeatOf(Guid user) => Seats.Find(seat => seat.User == user);

    public bool Fits(RoomOptions wanted) =>
        options.IsOpen && options.IsVisible && options.MaxPlayers == wanted.MaxPlayers
        && wanted.Properties.All(entry => Properties.TryGetValue(entry.Key, out object? value) && Equals(value, entry.Value));

    public MessageWriter Write(MessageWriter writer) => writer.Begin(MessageKind.Listed)
        .Text(name).Byte((byte)Seats.Count).Byte((byte)options.MaxPlayers).Bool(options.IsOpen).Table(Properties);

    static Dictionary<string, object?> Listed(RoomOptions options)
    {
        var listed = options.ListedKeys.Distinct().Where(options.Properties.ContainsKey).ToDictionary(key => key, key => options.Properties[key]);
        return Values.Fit(listed, largestTable) ? listed : [];
    }
}
