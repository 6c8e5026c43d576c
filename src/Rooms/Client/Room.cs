namespace Rooms;

/// <summary>The room that the client is in. After leaving, the record stays as it was.</summary>
public sealed class Room
{
    readonly List<Player> players;

    internal Room(string name, RoomOptions options, Properties properties, List<Player> players, int master)
    {
        (Name, MaxPlayers, IsVisible, IsOpen) = (name, options.MaxPlayers, options.IsVisible, options.IsOpen);
        Properties = properties;
        this.players = players;
        Master = Find(master) ?? players[0];
    }

    public string Name { get; }
    public int MaxPlayers { get; }
    public bool IsVisible { get; }
    public bool IsOpen { get; }

    /// <summary>The master writes them. What others write holds only until the service has looked at it.</summary>
    public Properties Properties { get; }

    /// <summary>Everybody who is here, the local player included, by number.</summary>
    public IReadOnlyList<Player> Players => players;

    public Player Master { get; internal set; }

    public Player? Find(int number) => players.Find(player => player.Number == number);

    /// <summary>Who comes after that player in the list; after the last comes the first.</summary>
    public Player Next(Player after) => players.Find(player => player.Number > after.Number) ?? players[0];

    internal void Add(Player player)
    {
        int at = players.FindIndex(other => other.Number > player.Number);
        players.Insert(at < 0 ? players.Count : at, player);
    }

    internal void Remove(Player player) => players.Remove(player);
}

/// <summary>A room as the lobby shows it.</summary>
public sealed record RoomListing(string Name, int PlayerCount, int MaxPlayers, bool IsOpen, bool IsVisible, Properties Properties);

/// <summary>What a new room is to be like.</summary>
public sealed record RoomOptions
{
    public int MaxPlayers { get; init; } = 12;
    public bool IsVisible { get; init; } = true;
    public bool IsOpen { get; init; } = true;
    public IReadOnlyDictionary<string, object?> Properties { get; init; } = new Dictionary<string, object?>();

    /// <summary>The properties that the lobby shows, and by which random joiners find the room.</summary>
    public IReadOnlyList<string> ListedKeys { get; init; } = [];
}
