namespace PexloGames;

/// <summary>The places of one mode where players arrive. Derived classes decide which one is chosen.</summary>
public abstract class PlayerSpawnPointCollection
{
    protected List<PlayerSpawnPoint> playerSpawnPoints { get; } = [];

    public void AddSpawnPoint(PlayerSpawnPoint playerSpawnPoint) => playerSpawnPoints.Add(playerSpawnPoint);
    public void RemoveSpawnPoint(PlayerSpawnPoint playerSpawnPoint) => playerSpawnPoints.Remove(playerSpawnPoint);

    /// <summary>Null if there is none.</summary>
    /// <param name="useDefault">Where all arrive, whatever place the player has touched.</param>
    public abstract PlayerSpawnPoint? GetSpawnPoint(bool useDefault);
}
