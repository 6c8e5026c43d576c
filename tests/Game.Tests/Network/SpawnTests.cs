using System.Runtime.CompilerServices;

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

    [Fact]
    public void Who_has_been_at_the_pass_and_then_in_the_village_is_carried_home_to_the_village()
    {
        using var game = GameHost.InBase();
        game.Do(static () => CheckpointSelectStateStore.UseDefaultSpawnPoint = false);
        Assert.InRange(CarriedTo(new(420, 16, -12)).X, 410, 430);
        Assert.InRange(CarriedTo(new(-12, 7, -30)).X, -5, 10);

        Vector3 CarriedTo(Vector3 hasBeen)
        {
            game.Do(() => Game.LocalRider!.joyPawn.MoveTo(hasBeen));
            game.Run(0.5f);
            return game.Do(static () => PlayerSpawner.instance!.GetSpawnPointForMode(useDefault: false)!.Object.Position);
        }
    }

    /// <summary>Such animals stand on the cards of many pages, and who plays alone may hear nothing from the room for hours.</summary>
    [Fact]
    public void An_animal_that_is_gone_is_not_kept_in_memory()
    {
        using var game = GameHost.InBase(withHerds: true);
        var gone = ComesAndGoes(game);
        game.Run(1);
        GC.Collect();
        Assert.False(gone.TryGetTarget(out _));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference<SceneObject> ComesAndGoes(GameHost game) => game.Do(static () =>
    {
        var animal = new SceneObject("Animal");
        animal.Add<Dino>();
        animal.Add<BattleEntity>();
        Objects.Destroy(animal);
        return new WeakReference<SceneObject>(animal);
    });
}
