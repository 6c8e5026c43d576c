namespace PexloGames;

/// <summary>Chooses a random spawn point, and prefers those where nobody stands.</summary>
public sealed class BasicSpawner
{
    readonly List<PlayerSpawnPoint> spawnPoints = [];

    public void AddSpawnPoint(PlayerSpawnPoint spawnPoint) => spawnPoints.Add(spawnPoint);
    public void RemoveSpawnPoint(PlayerSpawnPoint spawnPoint) => spawnPoints.Remove(spawnPoint);

    public PlayerSpawnPoint? GetRandomSpawnPoint()
    {
        var free = spawnPoints.FindAll(static point => point.IsFree);
        var points = free.Count > 0 ? free : spawnPoints;
        return points.Count == 0 ? null : points[Chance.Range(0, points.Count)];
    }
}
