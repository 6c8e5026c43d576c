namespace PexloGames.Tests;

public class SpawnTests
{
    [Fact]
    public void The_player_comes_back_to_the_last_place_that_he_touched_or_to_where_all_arrive()
    {
        using var game = GameHost.InBase();
        var far = game.Do(() =>
        {
            var point = new SceneObject("Far") { Position = Game.LocalRider!.Object.Position + new Vector3(0, 0, 20) };
            point.Add<SphereCollider>().isTrigger = true;
            var arrival = point.Add<PlayerSpawnPoint>();
            arrival.radius = 0;
            return arrival;
        });
        var usual = game.Do(() => Objects.All<PlayerSpawnPoint>().Single(point => point.isDefaultSpawnPoint && point.roomType == RoomType.Normal));
        Assert.Equal(usual, Next());

        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(far.Object));
        game.Run(0.2f);
        Assert.Equal(usual, Next());
        game.Do(() => CheckpointSelectStateStore.UseDefaultSpawnPoint = false);
        Assert.Equal(far, Next());
        Assert.Equal(usual, game.Do(() => PlayerSpawner.instance!.GetSpawnPointForMode(useDefault: true)));

        PlayerSpawnPoint? Next() => game.Do(() => PlayerSpawner.instance!.GetSpawnPointForMode(useDefault: false));
    }
}
