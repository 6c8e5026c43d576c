namespace PexloGames;

/// <summary>Chooses the spawn point in the story: the one nearest to the last that the player touched, or the default one.</summary>
public sealed class StorySpawner
{
    readonly List<PlayerSpawnPoint> spawnPoints = [];

    public void AddSpawnPoint(PlayerSpawnPoint spawnPoint) => spawnPoints.Add(spawnPoint);
    public void RemoveSpawnPoint(PlayerSpawnPoint spawnPoint) => spawnPoints.Remove(spawnPoint);

    public PlayerSpawnPoint? GetSpawnPoint(bool forceUseDefault)
    {
        if (spawnPoints.Count == 0) return null;

        string key = PlayerSpawnPoint.KeyOf(Scenes.Active.Name);
        if (forceUseDefault || CheckpointSelectStateStore.UseDefaultSpawnPoint || !Preferences.Protected.Has(key)) return GetDefault();

        var last = Preferences.Protected.GetVector(key);
        return spawnPoints.MinBy(point => Vector3.DistanceSquared(point.Object.Position, last));
    }

    PlayerSpawnPoint GetDefault()
    {
        var defaults = spawnPoints.FindAll(point => point.isDefaultSpawnPoint);
        if (defaults.Count > 1) Debug.LogWarning("Multiple Default Spawn Points found in scene. Ensure only one is set as a default.");
        return defaults.FirstOrDefault() ?? spawnPoints[Chance.Range(0, spawnPoints.Count)];
    }
}
