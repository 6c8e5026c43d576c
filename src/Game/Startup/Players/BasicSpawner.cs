namespace PexloGames;

/// <summary>Chooses a random spawn point, and prefers those where nobody stands.</summary>
public sealed class BasicSpawner : PlayerSpawnPointCollection
{
    public override PlayerSpawnPoint? GetSpawnPoint(bool useDefault)
    {
        var free = playerSpawnPoints.FindAll(static point => point.IsFree);
        var points = free.Count > 0 ? free : playerSpawnPoints;
        return points.Count == 0 ? null : points[Chance.Range(0, points.Count)];
    }
}
