namespace PexloGames;

/// <summary>Chooses one of the spawn points at random.</summary>
public sealed class BasicSpawner
{
    readonly List<PlayerSpawnPoint> spawnPoints = [];

    public void AddSpawnPoint(PlayerSpawnPoint spawnPoint) => spawnPoints.Add(spawnPoint);
    public void RemoveSpawnPoint(PlayerSpawnPoint spawnPoint) => spawnPoints.Remove(spawnPoint);
    public PlayerSpawnPoint? GetRandomSpawnPoint() => spawnPoints.Count == 0 ? null : spawnPoints[Chance.Range(0, spawnPoints.Count)];
}
