namespace PexloGames;

/// <summary>Chooses spawn points by team.</summary>
public sealed class TeamPVPSpawner
{
    readonly Dictionary<TeamNumber, List<PlayerSpawnPoint>> spawnPointsByTeam = [];

    public void AddSpawnPoint(PlayerSpawnPoint spawnPoint)
    {
        if (spawnPoint.roomType != RoomType.TeamPvP)
        {
            Debug.LogError("You tried to add a PVP spawnpoint that wasn't of roomtype PVP", spawnPoint);
            return;
        }
        if (!spawnPointsByTeam.TryGetValue(spawnPoint.team, out var points)) spawnPointsByTeam[spawnPoint.team] = points = [];
        points.Add(spawnPoint);
    }

    public void RemoveSpawnPoint(PlayerSpawnPoint spawnPoint) => spawnPointsByTeam.GetValueOrDefault(spawnPoint.team)?.Remove(spawnPoint);

    /// <summary>A team without spawn points uses those of team one.</summary>
    public PlayerSpawnPoint? GetRandomSpawnPoint(TeamNumber team)
    {
        if (spawnPointsByTeam.GetValueOrDefault(team) is { Count: > 0 } points) return points[Chance.Range(0, points.Count)];

        Debug.LogError($"No pvp spawnpoints found for team: {team}! Did you forget to set the PlayerSpawnPoint's team??");
        return spawnPointsByTeam.GetValueOrDefault(TeamNumber.one)?.FirstOrDefault();
    }
}
