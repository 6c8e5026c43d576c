namespace PexloGames.Tests;

public class TravelTests
{
    [Fact]
    public void The_player_arrives_where_he_wanted_on_the_dinosaur_he_chose()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            foreach (var kind in (string[])["TriceratopsA", "VelociraptorA"])
                Keeping.Give(kind).SetIsSaddled(true);
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Story);
        });
        game.Run(1);
        Assert.False(game.Do(static () => Objects.Named("Way/Travel")!.Get<Button>()!.Enabled)); // his first lessons are in the valley

        game.Do(static () =>
        {
            OversightModel.Instance.PlayerXpBank.PlayerLevel = 3;
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow);
        });
        game.Run(1);
        game.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Story));
        game.Run(4);
        game.Player.Click("Way/Travel");
        game.Run(1);
        game.Do(() => StoryUI.instance!.DinoSelected(Objects.All<DinoCard>()
            .First(card => card.isPreviewingRideableDino && card.DisplayDinoName == "Velociraptor")));
        Assert.Equal("Next stop: Jungle, with Velociraptor", game.Do(() => StoryUI.instance!.locationAndDinoText.text));

        game.Player.Click("Places/Way/Go");
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Path == SceneNames.JUNGLE_SCENE && !SceneLoader.loadingScene, 30));
        Assert.Equal(Species.Velociraptor, game.Do(() => Game.CurrentMountedDino!.species));
    }

    [Fact]
    public void Whoever_chooses_the_area_where_he_is_arrives_there_as_from_elsewhere()
    {
        using var game = GameHost.InBase();
        var arrival = game.Do(static () => PlayerSpawner.instance!.GetSpawnPointForMode(useDefault: true)!.Object.Position);
        game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.PlayerLevel = 3; // past his first lessons
            PlayerSpawner.instance!.MovePlayerToPosition(Objects.Named("Landing stage")!);
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Story);
        });
        game.Run(2);
        game.Player.Click("Way/Travel");
        game.Run(1);
        game.Do(static () => StoryUI.instance!.locationAndDinoEquipUI.LocationSelected(Objects.All<LocationCard>().First(static card => card.Area.areaKey == AreaKey.Base)));
        game.Player.Click("Places/Way/Go");
        game.Run(2);
        Assert.Equal(ViewNames.Follow, game.Do(static () => MainSceneUIManager.Instance!.CurrentViewName));
        Assert.InRange(Vector3.Distance(arrival, game.Do(static () => Game.LocalRider!.Object.Position)), 0, 12);
    }

    [Fact]
    public void Who_has_no_dinosaur_is_not_sent_into_a_match()
    {
        using var game = GameHost.InBase();
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Multiplayer));
        game.Run(1);
        game.Player.Click("Modes/Survival");
        game.Run(1);
        Assert.StartsWith("You don't have a dinosaur", game.Do(() => Objects.Named("Choice/Travel/Nobody")!.Get<Label>()!.text));
        game.Player.Click("Choice/Travel/Way/Go");
        game.Run(1);
        Assert.Equal((RoomType.Normal, ViewNames.Multiplayer), game.Do(() => (NetworkRoomInfo.RoomType, MainSceneUIManager.Instance!.CurrentViewName)));
    }
}
