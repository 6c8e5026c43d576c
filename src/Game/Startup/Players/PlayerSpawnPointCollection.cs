namespace PexloGames;

/// <summary>Places where players arrive. Each kind of collection has its own way to choose among them.</summary>
public abstract class PlayerSpawnPointCollection
{
    protected List<PlayerSpawnPoint> playerSpawnPoints { get; } = [];

    public virtual void AddSpawnPoint(PlayerSpawnPoint playerSpawnPoint) => playerSpawnPoints.Add(playerSpawnPoint);
    public virtual void RemoveSpawnPoint(PlayerSpawnPoint playerSpawnPoint) => playerSpawnPoints.Remove(playerSpawnPoint);
    public virtual PlayerSpawnPoint? GetSpawnPoint() => null;
}
