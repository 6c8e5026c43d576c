namespace PexloGames;

/// <summary>Chooses a random spawn point of the player's team.</summary>
public sealed class TeamPVPSpawner : PlayerSpawnPointCollection
{
    /// <summary>A team without spawn points uses those of team one.</summary>
    public override PlayerSpawnPoint? GetSpawnPoint(bool useDefault)
    {
        var team = TeamPvPManager.Instance?.localPlayersTeam ?? TeamNumber.none;
        if (playerSpawnPoints.FindAll(point => point.team == team) is { Count: > 0 } points) return points[Chance.Range(0, points.Count)];

        Debug.LogError($"No pvp spawnpoints found for team: {team}! Did you forget to set the PlayerSpawnPoint's team??");
        return playerSpawnPoints.Find(static point => point.team == TeamNumber.one);
    }
}
