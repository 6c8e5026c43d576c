namespace PexloGames;

/// <summary>Chooses the spawn point in the story: the one nearest to where the player was last, or the default one.</summary>
public sealed class StorySpawner : PlayerSpawnPointCollection
{
    public override PlayerSpawnPoint? GetSpawnPoint(bool useDefault)
    {
        if (playerSpawnPoints.Count == 0) return null;

        return !useDefault && LastPlace is { } last ? GetNearest(last) : GetDefault();
    }

    /// <summary>Where the player left this area, or touched a place of arrival after it. Null if he wants to arrive where all do.</summary>
    public Vector3? LastPlace => NetworkRoomInfo.IsStoryRoom && !CheckpointSelectStateStore.UseDefaultSpawnPoint && Preferences.Protected.Has(Key)
        ? Preferences.Protected.GetVector(Key) : null;

    /// <param name="isSafe">False if he should rather come back to the nearest place of arrival.</param>
    public void Keep(Vector3 place, bool isSafe)
    {
        if (playerSpawnPoints.Count == 0) return;

        var arrival = GetNearest(place).Object.Position;
        Preferences.Protected.SetVector(Key, isSafe ? OutOfGate(place, arrival) : arrival);
    }

    /// <summary>Whoever has left by a gate comes back before it. In it he would be asked at once where he wants to go.</summary>
    static Vector3 OutOfGate(Vector3 place, Vector3 inland)
    {
        const float room = 25;
        return EnvironmentSceneChanger.instance?.FindClosestGate()?.Get<Collider>() is { } gate
            ? Numbers.Toward(place, inland, MathF.Max(0, room - Stroll.Distance(place, gate.Bounds.ClosestPoint(place)))) : place;
    }

    static string Key => PlayerSpawnPoint.KeyOf(Scenes.Active.Name);

    PlayerSpawnPoint GetNearest(Vector3 place) => playerSpawnPoints.MinBy(point => Vector3.DistanceSquared(point.Object.Position, place))!;

    PlayerSpawnPoint GetDefault()
    {
        var defaults = playerSpawnPoints.FindAll(point => point.isDefaultSpawnPoint);
        if (defaults.Count > 1) Debug.LogWarning("Multiple Default Spawn Points found in scene. Ensure only one is set as a default.");
        return defaults.FirstOrDefault() ?? playerSpawnPoints[Chance.Range(0, playerSpawnPoints.Count)];
    }
}
