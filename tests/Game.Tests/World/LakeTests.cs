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
    public void Whoever_is_put_on_the_shore_and_rides_on_at_once_does_not_come_to_the_bed()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            Keeping.Saddle("VelociraptorA", level: 8);
            PlayerSpawner.instance!.MovePlayerToPosition(new("Shore") { Position = Stroll.OnGround(new(0, 0, 25)) });
        });
        game.Player.Hold(Key.W, 5);
        Assert.InRange(game.Do(static () => Game.LocalRider!.Object.Position.Y), -1.5f, 5);
    }

    [Fact]
    public void A_flyer_that_is_beaten_over_the_lake_drifts_on_it()
    {
        using var game = GameHost.InBase();
        game.Do(static () =>
        {
            Keeping.Saddle("PteranodonA", level: 8);
            PlayerSpawner.instance!.MovePlayerToPosition(new("Shore") { Position = Stroll.OnGround(new(0, 0, 25)) });
        });
        game.Player.Hold(Key.Shift, 2);
        game.Player.Hold(Key.W, 3);
        game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(Game.LocalDinoBattleEntity, 100000));
        game.Run(4);
        Assert.True(game.Do(static () => GameManager.Instance!.IsPlayerBeaten));
        Assert.InRange(game.Do(static () => Game.LocalRider!.MountedDino!.Object.Position.Y), -0.6f, 0);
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
