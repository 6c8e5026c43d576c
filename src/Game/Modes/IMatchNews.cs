namespace PexloGames;

/// <summary>Events for players who join and leave a match or a survival room.</summary>
public interface IMatchNews
{
    Signal<PvPPlayer> OnOtherPlayerJoined { get; }
    Signal<PvPPlayer> OnOtherPlayerLeft { get; }
    Signal OnLocalPlayerLeft { get; }
}
