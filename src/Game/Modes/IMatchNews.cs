namespace PexloGames;

/// <summary>Tells who comes and goes while players fight or survive together.</summary>
public interface IMatchNews
{
    event Action<PvPPlayer>? OnOtherPlayerJoined, OnOtherPlayerLeft;
    event Action? OnLocalPlayerLeft;
}
