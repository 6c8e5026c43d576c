namespace PexloGames.Tests;

public class LoneMatchTests
{
    [Fact]
    public void Who_plays_alone_is_asked_to_go_online_before_a_team_match()
    {
        using var game = GameHost.InBase();
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Multiplayer));
        game.Run(1);
        game.Player.Click("MultiplayerPage/Place/Middle/Modes/Team");
        game.Run(1);
        Assert.Equal("Team match", game.Do(static () => Objects.First<SystemDialogPopup>()!.headerLabel!.text));
        game.Player.Click("Confirm/Sheet/Answers/DeclineButton");
        game.Run(1);
        game.Do(static () =>
        {
            Assert.Null(Objects.First<SystemDialogPopup>());
            Assert.False(MultiplayerUI.Instance!.multiplayerLocationSelectionUI.ActiveSelf);
            MultiplayerUI.Instance.SurvivalGameModeSelected(); // one can survive alone
            Assert.True(MultiplayerUI.Instance.multiplayerLocationSelectionUI.ActiveSelf);
        });
    }

    [Fact]
    public void Who_has_lost_the_others_since_he_chose_a_team_match_does_not_set_out_for_it()
    {
        using var match = new Match();
        var game = match.NewPlayer("Ann");
        var prompt = game.Do(static () =>
        {
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Multiplayer);
            MultiplayerUI.Instance!.PVPGameModeSelected();
            Assert.True(MultiplayerUI.Instance.multiplayerLocationSelectionUI.ActiveSelf);
            return Interface.AddChild(UIFramework.Instance!.uiRoot, Assets.Template("ui/popups/EarlyPvP")!).Get<EarlyPVPPrompt>()!;
        });
        match.Run(0.1f);
        game.Do(static () => Net.OfflineMode = true);
        match.Run(0.1f);
        game.Do(() =>
        {
            Assert.False(MultiplayerUI.Instance!.multiplayerLocationSelectionUI.ActiveSelf);
            Net.OfflineMode = true; // he may be back already
            prompt.LoadPVPScene();
            Assert.False(SceneLoader.loadingScene);
            Assert.Equal("Team match", Objects.First<SystemDialogPopup>()!.headerLabel!.text);
        });
    }

    [Fact]
    public void Who_loses_his_dinosaur_against_a_single_opponent_wakes_at_home()
    {
        using var game = GameHost.InBase();
        game.Travel(SceneNames.JUNGLE_SCENE);
        game.Do(static () =>
        {
            var record = Keeping.Give("TriceratopsA");
            record.Ride();
        });
        game.Run(1);
        game.Do(static () =>
        {
            NetworkRoomInfo.SetRoomType(RoomType.Battle1v1);
            Game.LocalDinoBattleEntity!.ApplyDamage(Game.LocalDinoBattleEntity, 100_000);
        });
        game.RunUntilHome();
        Assert.True(game.Do(static () => NetworkRoomInfo.IsStoryRoom));
    }

    [Fact]
    public void Two_who_arrive_at_the_same_moment_do_not_stand_in_each_other()
    {
        using var match = new Match();
        GameHost[] both = [match.NewPlayer("Ann"), match.NewPlayer("Bob")];
        foreach (var game in both)
            game.Do(static () =>
            {
                Chance.Seed(1);
                SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal);
            });
        match.RunUntil(() => both.All(static game => game.Do(static () => !SceneLoader.loadingScene)));
        match.Run(0.5f);
        var places = both.Select(static game => game.Do(static () => Game.LocalRider!.Object.Position)).ToArray();
        Assert.InRange(Vector3.Distance(places[0], places[1]), 3, 30);
    }

    [Fact]
    public void Who_arrives_on_foot_does_not_stand_in_the_mount_of_a_friend()
    {
        using var match = new Match();
        var (ann, bob) = (match.NewPlayer("Ann"), match.NewPlayer("Bob", kind: 8));
        ann.Do(static () => Game.LocalRider!.DismountInstant());
        var arrival = ann.Do(static () => PlayerSpawner.instance!.GetSpawnPointForMode(useDefault: true)!.Object.Position);
        bob.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Arrival") { Position = arrival }));
        match.Run(2);
        for (int i = 0; i < 10; i++)
            ann.Do(() =>
            {
                var place = PlayerSpawner.instance!.GetSpawnPointForMode(useDefault: true)!.GetSpawnPoint();
                var mount = Objects.All<Dino>().Single(static dino => dino.netView is { IsMine: false, OwnerNumber: not 0 });
                var body = mount.Object.Get<CapsuleCollider>()!;
                var way = mount.Object.PointFromWorld(place) with { Y = 0 };
                Assert.False(MathF.Abs(way.X) < body.radius && MathF.Abs(way.Z) < body.height / 2, $"{way}");
            });
    }
}
