namespace PexloGames;

/// <summary>Plays a scene alone, without the way through the start of the game.</summary>
[Unfinished("it cannot be switched on")]
public static class OfflineTestMode
{
    public static bool IsOfflineTestMode => false;
}
