namespace PexloGames;

/// <summary>What the travel screens tell the spawner.</summary>
public static class CheckpointSelectStateStore
{
    static readonly PerGame<bool> useDefaultSpawnPoint = new(() => true);

    /// <summary>Arrive where everybody does, not near the last place that was visited.</summary>
    public static bool UseDefaultSpawnPoint
    {
        get => useDefaultSpawnPoint.Value;
        set => useDefaultSpawnPoint.Value = value;
    }
}
