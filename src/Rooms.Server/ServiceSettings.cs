namespace Rooms.Server;

/// <summary>The limits of a service.</summary>
public sealed record ServiceSettings
{
    /// <summary>The region of players who do not name one.</summary>
    public string Region { get; init; } = "local";

    public int MostPlayers { get; init; } = 1000;
    /// <summary>The most players from one address. A house or a school has only one.</summary>
    public int MostPlayersFromOnePlace { get; init; } = 100;

    public int MostRooms { get; init; } = 500;
    public int PlayersPerRoom { get; init; } = 12;

    /// <summary>The seconds for which the place of a player with a lost connection is kept.</summary>
    public double SecondsPlacesAreKept { get; init; } = 60;

    /// <summary>The average amount of data that a player may send. A busy player in a fight needs a twentieth of it.</summary>
    public int BytesPerSecond { get; init; } = 128 * 1024;
}
