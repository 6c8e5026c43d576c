namespace PexloGames.Tests;

public class DeadDinoTests
{
    [Fact]
    public void The_body_of_a_wild_dinosaur_stays_until_nobody_looks()
    {
        var meadow = new Vector3(-90, 8, -158);
        using var game = GameHost.InBase();
        var wild = game.Do(() =>
        {
            Game.LocalRider!.joyPawn.MoveTo(meadow - new Vector3(0, 0, 12));
            var record = Keeping.Wild("TriceratopsA", level: 3);
            return DinoSpawner.SpawnAIDino(record, null, meadow, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
        });
        int deaths = 0;
        game.Do(() => wild.OnDeath.Add(_ => deaths++));
        game.Run(1);

        game.Do(() => wild.battleEntity!.ApplyDamage(Game.LocalRider!.CurrentBattleEntity, 1e6f));
        game.Run(10);
        Assert.Equal((true, 1), (wild.IsAlive, deaths));

        game.Do(() => GameCamera.Instance.SetOrbitalRotations(180));
        game.Run(0.5f);
        Assert.True(wild.IsAlive); // it sinks first
        game.Run(15);
        Assert.Equal((false, 1), (wild.IsAlive, deaths));
    }

    [Theory]
    [InlineData(RoomType.TeamPvP, 0)]
    [InlineData(RoomType.TeamPvP, 5)]
    [InlineData(RoomType.TeamPvP, -60)]
    [InlineData(RoomType.Normal, 5)]
    [InlineData(RoomType.Normal, -60)]
    public void Whoever_falls_while_he_sets_out_arrives_alive(RoomType play, int framesOnTheWay)
    {
        using var match = new Match();
        var game = match.NewPlayer("Ann");
        match.Run(1);
        var dino = game.Do(() => HabitatManager.Instance.GetAllInhabitants().Single());
        void Fall() => game.Do(() => Game.LocalRider!.CurrentBattleEntity.ApplyDamage(Game.LocalRider.CurrentBattleEntity, 1e6f));

        if (framesOnTheWay <= 0) Fall();
        match.Run(Math.Max(0, -framesOnTheWay) * Time.FrameSeconds);
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new SceneReference(SceneNames.JUNGLE_SCENE), play));
        match.Run(framesOnTheWay * Time.FrameSeconds);
        if (framesOnTheWay > 0) Fall();
        match.RunUntil(() => game.Do(() => !SceneLoader.loadingScene));
        match.Run(15);
        Assert.Equal((SceneNames.JUNGLE_SCENE, play, false, true),
            game.Do(() => (Scenes.Active.Path, NetworkRoomInfo.RoomType, Game.LocalRider!.CurrentBattleEntity.Dead, Game.LocalRider.joyPawn.CanMove)));

        match.Travel(game, RoomType.Normal, SceneNames.BASE_SCENE);
        match.Run(1);
        Assert.Single(game.Do(() => Objects.All<Dino>().Where(body => body.dinoBlueprint == dino).ToArray()));
        Assert.True(dino.CurrentHealth > 1);
    }
}
