namespace PexloGames.Tests;

/// <summary>Through a gate into another area, behind the loading screen.</summary>
public sealed class AreaChangeTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();

    public void Dispose() => game.Dispose();

    static LoadingScreenController Screen => LoadingScreenController.Instance!;

    void WalkInto<T>() where T : Component => game.Do(() => Game.LocalRider!.joyPawn.Object.Position = Objects.First<T>()!.Object.Position + Vector3.UnitY);

    [Fact]
    public void A_gate_asks_and_leads_to_the_jungle_behind_the_loading_screen()
    {
        List<(string What, double At, float Cover)> steps = [];
        game.Do(() =>
        {
            void Note(string what) => steps.Add((what, Time.RealSinceStart, Screen.fillPanel.alpha));
            SceneLoader.OnBeginLoadScreen.Add(_ => Note("begin"));
            EnvironmentSceneChanger.OnSceneUnloaded.Add(_ => Note("unload"));
            EnvironmentSceneChanger.OnLoadingNewScene.Add(() => Note("load"));
            EnvironmentSceneChanger.OnSceneLoadedPreFadeIn.Add(_ => Note("placed"));
            EnvironmentSceneChanger.NewSceneLoaded.Add(_ => Note("free"));
        });
        WalkInto<ChangeSceneGate>();
        game.Run(1);
        var dialog = game.Do(() => Objects.First<SystemDialogPopup>()!);
        Assert.Equal("You're leaving this area", dialog.headerLabel!.text);

        game.Player.Click(dialog.acceptButton!.Object.Path);
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.SNOW_SCENE), RoomType.Normal)); // too late: one way at a time
        Assert.True(game.Player.RunUntil(() => steps.Count == 5, 20));

        Assert.Equal(["begin", "unload", "load", "placed", "free"], steps.Select(step => step.What));
        Assert.Equal(0.33, steps[1].At - steps[0].At, 0.03);
        Assert.Equal([0, 1, 1, 1], steps.Take(4).Select(step => step.Cover));
        Assert.InRange(steps[4].At - steps[3].At, 1.45, 2.2);
        Assert.Equal(("Jungle", true, false), game.Do(() => (Scenes.Active.Name, Game.LocalRider!.joyPawn.CanMove, SoundManager.Instance!.muteAllSfx)));
        Assert.True(game.Do(() => Vector3.Distance(Game.LocalRider!.joyPawn.Object.Position, new(-64, 5.9f, -330)) < 6));
    }

    [Fact]
    public void A_click_on_an_animal_behind_an_open_gate_does_not_mean_the_gate()
    {
        var gate = game.Do(static () => Objects.First<ChangeSceneGate>()!.Object);
        game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Before it") { Position = gate.PointToWorld(new(0, 0, -12)), Rotation = gate.Rotation }));
        game.Run(2);
        var animal = game.Do(() => DinoSpawner.SpawnAIDino(Keeping.Wild(CharacterDataList.DinosaurIDs.StegosaurusA, 1), null, gate.PointToWorld(new(0, 0, 6)),
            gate.Rotation, worldPositionStays: true, isOwnedByPlayer: false).Object);
        game.Frames(3);

        Assert.Null(ClickOn(animal.Position + Vector3.UnitY * 2));
        Assert.NotNull(ClickOn(gate.PointToWorld(new(-3, 4, 0))));

        PopupWindow? ClickOn(Vector3 place)
        {
            var at = game.Do(() => GameCamera.Instance.Camera.ToScreen(place));
            game.Player.Tap(new(at.X, at.Y));
            game.Run(0.7f);
            return game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup);
        }
    }

    [Fact]
    public void Who_has_said_no_at_a_gate_is_not_asked_again_at_the_next_step()
    {
        var gate = game.Do(static () => Objects.First<ChangeSceneGate>()!.Object);
        game.Do(() =>
        {
            PlayerSpawner.instance!.MovePlayerToPosition(new("Before it") { Position = gate.PointToWorld(new(0, 0, -4)), Rotation = gate.Rotation });
            Game.LocalRider!.joyPawn.JoyMovementStyle = MovementStyle.SNEAKING;
            Input.Set(Key.W, true);
        });
        Assert.True(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentPopup is not null, 8));
        game.Run(0.5f);
        game.Player.Press(Key.Escape);
        Assert.False(game.Player.RunUntil(static () => MainSceneUIManager.Instance!.CurrentPopup is not null, 1));
    }

    [Fact]
    public void What_he_is_asked_in_one_area_is_over_in_the_next()
    {
        game.Do(static () =>
        {
            Objects.First<ChangeSceneGate>()!.OnInteraction();
            PenManager.Instance!.penUIManager!.MoveDinoManager!.Ask(Keeping.Catch(CharacterDataList.DinosaurIDs.TriceratopsA));
        });
        game.Run(0.5f);
        Assert.NotNull(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));
        game.Travel(SceneNames.JUNGLE_SCENE);
        game.Run(1);
        Assert.Null(game.Do(static () => MainSceneUIManager.Instance!.CurrentPopup));
    }

    [Fact]
    public void The_wings_of_a_gate_open_for_who_stands_before_it_and_close_behind_him()
    {
        var gate = game.Do(() => Objects.First<Gate>()!);
        Assert.Equal(0, Turned());
        Stand(14);
        game.Run(3);
        Assert.InRange(Turned(), 95, 105);
        Stand(60);
        game.Run(3);
        Assert.Equal(0, Turned());

        void Stand(float away) =>
            game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Place") { Position = gate.Object.PointToWorld(new(0, 0, away)) }));
        float Turned() => game.Do(() => MathF.Round(MathF.Abs(Turn.Angles(gate.Object.Find("Left")!.LocalRotation).Y)));
    }

    [Fact]
    public void When_the_way_is_closed_the_player_is_back_and_may_go_elsewhere()
    {
        game.Expect("There is no content/scenes/Environment/Nowhere.json");
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new("Assets/_SCENES/Environment/Nowhere"), RoomType.Survival));
        Assert.True(game.Player.RunUntil(() => !SceneLoader.loadingScene, 20));
        Assert.Equal(("Base", RoomType.Normal, true, false), game.Do(() => (Scenes.Active.Name, NetworkRoomInfo.RoomType, Game.LocalRider!.joyPawn.CanMove,
            SoundManager.Instance!.muteAllSfx)));

        game.Run(1);
        Assert.Equal(0, game.Do(() => Screen.fillPanel.alpha));
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.SNOW_SCENE), RoomType.Normal));
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == "Snow", 20));
    }

    [Fact]
    public void Banners_of_teams_stand_only_where_teams_play()
    {
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal));
        Assert.True(game.Player.RunUntil(() => !SceneLoader.loadingScene && Scenes.Active.Name == "Jungle", 20));
        foreach (var (roomType, banners) in new[] { (RoomType.Normal, 0), (RoomType.TeamPvP, 2), (RoomType.Survival, 0) })
            game.Do(() =>
            {
                NetworkRoomInfo.RoomType = roomType;
                EnvironmentSceneChanger.RaiseNewSceneLoaded(new(SceneNames.JUNGLE_SCENE));
                Assert.Equal(banners, Objects.All<OnlyShowIfRoomMatches>().Count(one => one.Object.Name.StartsWith("Banner")));
            });
    }

    [Fact]
    public void The_sign_stays_at_the_end_of_the_bar_when_the_window_gets_another_size()
    {
        game.Do(static () => Screen.SetProgression("Almost there", 9, 10));
        game.Frames(2);
        float before = Sign();
        game.Do(static () => Engine.Screen.Resize(1024, 768));
        game.Frames(2);
        Assert.Equal((true, before), (before > 200, Sign()));

        float Sign() => game.Do(static () => Screen.loadingWidget.Object.LocalPosition.X);
    }

    [Fact]
    public void Who_is_on_his_way_home_does_not_set_out_for_a_match()
    {
        game.Do(static () => Keeping.Give("TriceratopsA").Ride());
        game.Run(1);
        game.Do(static () => TransDDOL.Instance!.LoadMainScene());
        game.Run(0.2f);
        game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Survival));
        game.Run(1);
        game.RunUntilHome();
        game.Run(1);
        Assert.Equal((RoomType.Normal, "Base"), game.Do(static () => (NetworkRoomInfo.RoomType, Scenes.Active.Name)));
    }

    [Fact]
    public void Who_is_on_his_way_home_can_not_be_hurt()
    {
        game.Do(static () => Keeping.Saddle("TriceratopsA", level: 5));
        game.Run(1);
        game.Do(static () => TransDDOL.Instance!.LoadMainScene());
        game.Run(0.2f);
        float before = Health();
        game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(null, 500));
        game.Run(0.2f);
        Assert.Equal(before, Health());

        float Health() => game.Do(static () => Game.LocalDinoBattleEntity!.GetHP());
    }

    [Fact]
    public void The_main_scene_is_no_area()
    {
        game.Expect("The main scene is no area to go to");
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.MAIN_SCENE), RoomType.Normal));
        game.Run(1);
        Assert.Equal((false, false, 0f), game.Do(() => (SceneLoader.loadingScene, Screen.IsShowing, Screen.fillPanel.alpha)));
    }
}

/// <summary>Every area and kind of play has rooms of its own.</summary>
public sealed class RoomChangeTests : IDisposable
{
    readonly ServiceHost service = new();
    readonly GameHost game;

    public RoomChangeTests() => game = GameHost.InBase(service);

    public void Dispose()
    {
        game.Dispose();
        service.Dispose();
    }

    string Room => game.Do(() => Net.OfflineMode ? "offline" : Net.Room is { } room ? $"{room.Properties["s"]} {room.Properties["rt"]}" : "none");

    /// <summary>In no frame of the way does he see land that is not there, or himself in the air.</summary>
    void Go(string scene, RoomType roomType)
    {
        game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(scene), roomType));
        Together.RunUntil(() =>
        {
            game.Do(() =>
            {
                if (LoadingScreenController.Instance!.HasCovered) return;
                var place = Game.LocalRider!.Object.Position;
                Assert.InRange(place.Y - Terrain.Active!.HeightAt(place) - Terrain.Active.Object.Position.Y, -0.3f, 0.5f);
            });
            return game.Do(() => !SceneLoader.loadingScene && LoadingScreenController.Instance!.fillPanel.alpha == 0);
        }, game);
    }

    [Fact]
    public void The_player_comes_into_a_room_of_the_area_and_of_what_is_played_there()
    {
        Assert.Equal("Base 0", Room);
        Go(SceneNames.JUNGLE_SCENE, RoomType.Normal);
        Assert.Equal("Jungle 0", Room);
        Go(SceneNames.JUNGLE_SCENE, RoomType.Survival);
        Assert.Equal("Jungle 1", Room);
        Go(SceneNames.BASE_SCENE, RoomType.Normal);
        Assert.Equal("Base 0", Room);
    }

    [Fact]
    public void Without_a_connection_he_arrives_alone()
    {
        game.Line.IsPulled = true;
        Go(SceneNames.JUNGLE_SCENE, RoomType.Normal);
        Assert.Equal(("Jungle", "offline"), (game.Do(() => Scenes.Active.Name), Room));
    }
}
