namespace Rooms;

/// <summary>The room of the client. The object stays unchanged after the player has left.</summary>
public sealed class Room
{
    readonly List<Player> players;

    internal Room(string name, RoomOptions options, Properties properties, List<Player> players, int master)
    {
        Name = name;
        MaxPlayers = options.MaxPlayers;
        IsVisible = options.IsVisible;
        IsOpen = options.IsOpen;
        Properties = properties;
        this.players = players;
        Master = Find(master) ?? players[0];
    }

    public string Name { get; }
    public int MaxPlayers { get; }
    public bool IsVisible { get; }
    public bool IsOpen { get; }

    /// <summary>The master can change them. Changes by others are reverted by the service.</summary>
    public Properties Properties { get; }

    /// <summary>All players including the local one, sorted by number.</summary>
    public IReadOnlyList<Player> Players => players;

    public Player Master
    {
        get;
        internal set
        {
            FormerMaster = field;
            field = value;
        }
    }

    /// <summary>He may still act as master, because he has not heard yet that there is another one.</summary>
    internal Player? FormerMaster { get; private set; }

    public Player? Find(int number) => players.Find(player => player.Number == number);

    /// <summary>The next player in the list. After the last one it starts again.</summary>
    public Player Next(Player after) => players.Find(player => player.Number > after.Number) ?? players[0];

    internal void Add(Player player)
    {
        int at = players.FindIndex(other => other.Number > player.Number);
        players.Insert(at < 0 ? players.Count : at, player);
    }

    internal void Remove(Player player) => players.Remove(player);
}

/// <summary>A room in the list of the lobby.</summary>
public sealed record RoomListing(string Name, int PlayerCount, int MaxPlayers, bool IsOpen, bool IsVisible, Properties Properties);

/// <summary>The properties of a new room.</summary>
public sealed record RoomOptions
{
    /// <summary>As many players as a room holds if nobody says otherwise.</summary>
    public const int UsualPlayers = 12;

    public int MaxPlayers { get; init; } = UsualPlayers;
    public bool IsVisible { get; init; } = true;
    public bool IsOpen { get; init; } = true;
    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>The properties that the lobby shows, and that can be used to find the room.</summary>
    public IReadOnlyList<string> ListedKeys { get; init; } = [];
}
