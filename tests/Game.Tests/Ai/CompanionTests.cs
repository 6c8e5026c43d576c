namespace PexloGames.Tests;

public class CompanionTests
{
    [Fact]
    public void The_chosen_companion_comes_does_good_follows_and_travels_along()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            CompanionManager.SetSelectedCompanion(CompanionManager.LoadCompanionPrefab("Pip"));
            Rider.battleEntity.SpawnCompanion(CompanionManager.SelectedCompanionPrefab, null);
        });
        game.Run(1);
        var pip = game.Do(() => Objects.All<Companion>().Single());
        Assert.Equal(1.1f, game.Do(() => Rider.battleEntity.CompanionBuffAmount(CompanionBuff.SpeedBoost)), 3);
        Assert.False(game.Do(() => Rider.battleEntity.HasCompanionBuff(CompanionBuff.Healing)));
        Assert.InRange(Distance(), 0, 4.5f);

        game.Player.Hold(Key.W, 5);
        Assert.InRange(Distance(), 0, 16);
        game.Run(6);
        Assert.InRange(Distance(), 0, 4.5f);

        game.Do(() => EnvironmentSceneChanger.instance!.ChangeToScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal));
        game.Player.RunUntil(() => SceneLoader.loadingScene, 5);
        game.Player.RunUntil(() => !SceneLoader.loadingScene, 60);
        game.Run(3);
        Assert.True(pip.IsAlive);
        Assert.InRange(Distance(), 0, 6);

        game.Do(() => Rider.battleEntity.SpawnCompanion(null, null));
        game.Run(0.5f);
        Assert.False(pip.IsAlive);

        float Distance() => game.Do(() => Vector3.Distance(pip.Object.Position, Rider.Object.Position));
    }

    static Rider Rider => Game.LocalRider!;
}
