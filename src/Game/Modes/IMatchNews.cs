namespace PexloGames;

/// <summary>Events for players who join and leave a match or a survival room.</summary>
public interface IMatchNews
{
    event Action<PvPPlayer>? OnOtherPlayerJoined, OnOtherPlayerLeft;
    event Action? OnLocalPlayerLeft;
}
