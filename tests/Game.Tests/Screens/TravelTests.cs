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
            HabitatManager.Instance.GetAllInhabitants().First().CurrentHealth = 200;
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
        Assert.Equal([false, true], game.Do(static () => Objects.All<DinoCard>().Where(static card => card.isPreviewingRideableDino)
            .OrderBy(static card => card.DisplayDinoName).Select(static card => card.healthFill!.fillAmount > 0.5f)));
        game.Player.Click("Snow/Locked");
        game.Run(0.2f);
        Assert.Equal("Go on with the story, and this will open", game.Told);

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

    [Theory]
    [InlineData("travels"), InlineData("flies"), InlineData("closes the game"), InlineData("goes to a match"), InlineData("is attacked")]
    public void Where_he_was_last_is_where_he_left(string howHeLeft)
    {
        using var saves = new TemporaryFolder();
        var game = GameHost.InBase(saves: saves);
        try
        {
            game.Travel(SceneNames.JUNGLE_SCENE);
            game.SendHerdsAway();
            game.Do(() =>
            {
                PlayerSpawner.instance!.MovePlayerToPosition(new("Far from where one arrives") { Position = new(-42, 40, -221) });
                if (howHeLeft == "flies") Keeping.Give("PteranodonA").Ride();
                if (howHeLeft == "is attacked") Game.LocalRider!.CurrentBattleEntity.AddTargetter(new("Hunter"));
            });
            game.Run(1.5f);
            if (howHeLeft == "flies") game.Player.Hold(Key.Shift, 2);
            var left = Place();
            var nearest = game.Do(() => Objects.All<PlayerSpawnPoint>().Where(static point => point.roomType == RoomType.Normal)
                .Select(static point => point.Object.Position).MinBy(point => Stroll.Distance(point, left)));
            Assert.InRange(Stroll.Distance(nearest, left), 20, 1000);
            if (howHeLeft == "closes the game")
            {
                game.Dispose();
                game = GameHost.InBase(saves: saves);
            }
            else game.Travel(SceneNames.BASE_SCENE, howHeLeft == "goes to a match" ? RoomType.Survival : RoomType.Normal);
            game.Do(static () => CheckpointSelectStateStore.UseDefaultSpawnPoint = false);
            game.Travel(SceneNames.JUNGLE_SCENE);
            game.Run(0.5f);
            Assert.InRange(Stroll.Distance(howHeLeft == "is attacked" ? nearest : left, Place()), 0, 8);
        }
        finally
        {
            game.Dispose();
        }

        Vector3 Place() => game.Do(static () => Game.LocalRider!.Object.Position);
    }

    [Theory]
    [InlineData(0), InlineData(40)]
    public void One_without_a_saddle_takes_nobody_on_its_back(float away)
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.PlayerLevel = 3; // past his first lessons
            Keeping.Give("VelociraptorA").PlayAs();
        });
        game.Run(1);
        game.Do(() =>
        {
            OwnMount.GetOnOrOff();
            Game.LocalRider!.joyPawn.MoveTo(Game.LocalRider.Object.Position + away * Vector3.UnitZ);
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Story);
        });
        game.Run(2);
        game.Player.Click("Way/Travel");
        game.Run(1);
        game.Do(static () => StoryUI.instance!.locationAndDinoEquipUI.MountSelectedDino());
        Assert.Equal((Species.Velociraptor, true), game.Do(static () => (Game.CurrentMountedDino!.species, Game.LocalRider!.PlayingAsDino)));
    }

    [Theory]
    [InlineData(ViewNames.Story), InlineData(ViewNames.DinoIndex)]
    public void Who_is_still_getting_off_gets_on_again_if_he_chooses_the_same_one(ViewNames page)
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.PlayerLevel = 3; // past his first lessons
            var own = Keeping.Give("Trex");
            own.SetIsSaddled(true);
            own.Ride();
        });
        game.Run(1);
        game.Do(OwnMount.GetOnOrOff);
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(page));
        game.Run(0.4f);
        if (page == ViewNames.Story) game.Do(static () => StoryUI.instance!.ShowTravel());
        game.Run(0.2f);
        Assert.True(game.Do(static () => Game.LocalRider!.isInTransition));
        game.Do(() =>
        {
            if (page == ViewNames.Story) StoryUI.instance!.locationAndDinoEquipUI.MountSelectedDino();
            else Objects.First<DinoIndexRideButton>()!.RideMounted();
        });
        game.Run(3);
        Assert.Equal(Species.Tyrannosaurus, game.Do(static () => Game.CurrentMountedDino?.species));
    }

    [Fact]
    public void The_list_of_dinosaurs_is_as_long_as_they_are_many_and_begins_with_the_first()
    {
        using var game = GameHost.InBase();
        game.Do(static () => Keeping.Give("TriceratopsA"));
        Assert.Equal((0, false), Open());

        game.Do(static () =>
        {
            for (int i = 0; i < 12; i++) Keeping.Give("VelociraptorA");
        });
        Assert.Equal((0, true), Open());
        game.Do(() => List().Scrolled = new(0, 200));
        Assert.Equal((0, true), Open());

        (float Scrolled, bool HasBar) Open()
        {
            foreach (var page in (ViewNames[])[ViewNames.Follow, ViewNames.Multiplayer])
            {
                game.Do(() => MainSceneUIManager.Instance!.ChangeView(page));
                game.Run(1);
            }
            game.Player.Click("Modes/Survival");
            game.Run(0.5f);
            return game.Do(() => (List().Scrolled.Y, List().verticalBar!.Object.ActiveSelf));
        }

        static ScrollView List() => MultiplayerUI.Instance!.locationAndDinoEquipUI.grid.grid.Object.GetAbove<ScrollView>()!;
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
