namespace PexloGames.Tests;

public class LakeTests
{
    [Fact]
    public void One_wades_into_the_lake_and_never_under_water()
    {
        using var game = GameHost.InBase();
        var rider = game.Do(() => Game.LocalRider!);
        game.Do(() => rider.joyPawn.MoveTo(new(0, 3, 25)));
        game.Player.Hold(Key.W, 6);
        Assert.InRange(rider.Object.Position.Y, -1.5f, -0.5f);

        var water = game.Do(() => Objects.First<WaterGenerator>()!.Object.Get<MeshRenderer>()!);
        Assert.Equal(0, water.Bounds.Max.Y);
        Assert.InRange(water.Mesh!.Triangles.Length / 3, 10_000, 60_000);
    }

    [Fact]
    public void Who_gets_on_in_the_lake_splashes_no_more_when_he_has_left_it()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            Keeping.Saddle("VelociraptorA", level: 5);
            Game.LocalRider!.joyPawn.MoveTo(new(0, 3, 25));
        });
        game.Player.Hold(Key.W, 5);
        Assert.NotEqual(0, Splashes(game));
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.CurrentMountedDino is null, 5));
        game.Run(2);
        game.Player.Press(Key.R);
        Assert.True(game.Player.RunUntil(static () => Game.CurrentMountedDino is not null, 5));
        game.Player.Hold(Key.W, 1);

        game.Do(static () => PlayerSpawner.instance!.MovePlayerToPosition(new("Dry land") { Position = Stroll.OnGround(new(0, 0, -20)) }));
        game.Do(static () => AllSplashes.ToList().ForEach(static splash => Objects.Destroy(splash)));
        game.Run(0.5f);
        Assert.Equal(0, Splashes(game));
        game.Player.Hold(Key.W, 2);
        Assert.Equal(0, Splashes(game));
    }

    static IEnumerable<SceneObject> AllSplashes => Scenes.All.SelectMany(static scene => scene.Roots).Where(static root => root.Name == "Splash");

    static int Splashes(GameHost game) => game.Do(static () => AllSplashes.Count());
}
