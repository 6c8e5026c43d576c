namespace Rooms.Server;

/// <summary>The limits of a service.</summary>
public sealed record ServiceSettings
{
    /// <summary>The region of players who do not name one.</summary>
    public string Region { get; init; } = "local";

    public int MostPlayers { get; init; } = 1000;

    /// <summary>
    /// The most players from one address, with those whose places are kept. A house or a school has only one address, and a mobile network few.
    /// </summary>
    public int MostPlayersFromOnePlace { get; init; } = 100;

    /// <summary>
    /// The most connections that have not yet said who they are. One more takes the place of another, from the address that has most. After a
    /// restart everybody comes at once.
    /// </summary>
    public int MostStrangers { get; init; } = 1000;

    /// <summary>The seconds for which such a connection may be silent. A slow machine that reads a scene says nothing for a while.</summary>
    public double SecondsToGreet { get; init; } = 10;

    /// <summary>As many as players, or a few addresses could take them all.</summary>
    public int MostRooms { get; init; } = 1000;

    /// <summary>The most rooms that an address has for itself.</summary>
    public int MostRoomsFromOnePlace { get; init; } = 50;

    public int PlayersPerRoom { get; init; } = RoomOptions.UsualPlayers;

    /// <summary>The seconds for which the place of a player with a lost connection is kept.</summary>
    public double SecondsPlacesAreKept { get; init; } = 60;

    /// <summary>
    /// The average amount of data that a player may send, and the most at once. A busy player in a fight needs a fifth of it. A full room that says
    /// so much at once must not be too much for anybody's line.
    /// </summary>
    public int BytesPerSecond { get; init; } = 32 * 1024;

    /// <summary>How often a player may ask for a room on average. On a journey he asks three times.</summary>
    public double RequestsPerSecond { get; init; } = 1;

    /// <summary>The seconds after which a player who does nothing makes room for another one, if there is none left.</summary>
    public double SecondsToIdle { get; init; } = 60;

    /// <summary>The average size of the log. What would be too much is counted instead.</summary>
    public int MegabytesOfLogPerDay { get; init; } = 50;
}
