namespace PexloGames;

/// <summary>A group of spawn points. Derived classes decide how one is chosen.</summary>
[SceneKit]
public abstract class PlayerSpawnPointCollection
{
    protected List<PlayerSpawnPoint> playerSpawnPoints { get; } = [];

    public virtual void AddSpawnPoint(PlayerSpawnPoint playerSpawnPoint) => playerSpawnPoints.Add(playerSpawnPoint);
    public virtual void RemoveSpawnPoint(PlayerSpawnPoint playerSpawnPoint) => playerSpawnPoints.Remove(playerSpawnPoint);
    public virtual PlayerSpawnPoint? GetSpawnPoint() => null;
}
