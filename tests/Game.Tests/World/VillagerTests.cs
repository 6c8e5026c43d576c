namespace PexloGames.Tests;

public class VillagerTests
{
    [Fact]
    public void Nobody_walks_through_a_dinosaur_that_stands_in_his_way()
    {
        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 5));
        var walker = game.Do(static () => Objects.Named("Wanderer")!.Get<Villager>()!.Object);
        var home = game.Do(() => walker.Position);
        Put(home + new Vector3(0, 0, 6));
        game.Do(() => walker.Position = Stroll.OnGround(home + new Vector3(0, 0, 14)));
        for (int second = 0; second < 12; second++)
        {
            game.Run(1);
            Assert.True(game.Do(() => Footprint.Of(Game.LocalRider!.MountedDino!.Object).DistanceTo(walker.Position)) > 0);
        }
        Assert.True(game.Do(() => Stroll.Distance(walker.Position, home)) > 6);

        Put(home + new Vector3(-20, 0, 0));
        game.Run(13);
        Assert.InRange(game.Do(() => Stroll.Distance(walker.Position, home)), 0, 1);

        void Put(Vector3 place) => game.Do(() =>
            PlayerSpawner.instance!.MovePlayerToPosition(new SceneObject("Place") { Position = Stroll.OnGround(place), Rotation = Turn.Yaw(90) }));
    }
}
