namespace PexloGames;

/// <summary>Chooses the spawn point in the story: the one nearest to the last that the player touched, or the default one.</summary>
public sealed class StorySpawner : PlayerSpawnPointCollection
{
    public override PlayerSpawnPoint? GetSpawnPoint(bool useDefault)
    {
        if (playerSpawnPoints.Count == 0) return null;

        string key = PlayerSpawnPoint.KeyOf(Scenes.Active.Name);
        if (useDefault || CheckpointSelectStateStore.UseDefaultSpawnPoint || !Preferences.Protected.Has(key)) return GetDefault();

        var last = Preferences.Protected.GetVector(key);
        return playerSpawnPoints.MinBy(point => Vector3.DistanceSquared(point.Object.Position, last));
    }

    PlayerSpawnPoint GetDefault()
    {
        var defaults = playerSpawnPoints.FindAll(point => point.isDefaultSpawnPoint);
        if (defaults.Count > 1) Debug.LogWarning("Multiple Default Spawn Points found in scene. Ensure only one is set as a default.");
        return defaults.FirstOrDefault() ?? playerSpawnPoints[Chance.Range(0, playerSpawnPoints.Count)];
    }
}
