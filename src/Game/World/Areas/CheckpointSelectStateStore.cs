namespace PexloGames;

/// <summary>Passes the choice on a travel page to the spawner. It holds for one journey.</summary>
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
