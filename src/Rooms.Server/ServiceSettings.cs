namespace Rooms.Server;

/// <summary>What one service allows.</summary>
public sealed record ServiceSettings
{
    /// <summary>Players who name no region of their own are in this one.</summary>
    public string Region { get; init; } = "local";

    public int MostPlayers { get; init; } = 1000;
    /// <summary>From one address. A house or a school has only one.</summary>
    public int MostPlayersFromOnePlace { get; init; } = 100;

    public int MostRooms { get; init; } = 500;
    public int PlayersPerRoom { get; init; } = 12;

    /// <summary>So long the place of somebody who was lost stays free for the return.</summary>
    public double SecondsPlacesAreKept { get; init; } = 60;

    /// <summary>What one player may send, on average. A busy one in a fight needs a twentieth of it.</summary>
    public int BytesPerSecond { get; init; } = 128 * 1024;
}
