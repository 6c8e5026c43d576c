namespace PexloGames;

/// <summary>Passes the choice on the travel page to the spawner.</summary>
public static class CheckpointSelectStateStore
{
    static readonly PerGame<bool> useDefaultSpawnPoint = new(() => true);

    /// <summary>True if the player arrives at the area's usual place instead of the one he visited last.</summary>
    public static bool UseDefaultSpawnPoint
    {
        get => useDefaultSpawnPoint.Value;
        set => useDefaultSpawnPoint.Value = value;
    }
}
