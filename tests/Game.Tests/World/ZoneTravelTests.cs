namespace PexloGames.Tests;

public class ZoneTravelTests
{
    const string areas = "Screen/Popups/ZoneSelect/Sheet/Areas/";

    static ZoneSelectPopup Popup => ZoneSelectPopup.Instance!;

    static GameHost Open(int rank)
    {
        var game = GameHost.InBase();
        game.Do(() => OversightModel.Instance.PlayerXpBank.PlayerLevel = rank);
        Show(game);
        return game;
    }

    static void Show(GameHost game)
    {
        game.Do(() => Popup.Show());
        game.Run(1);
    }

    static string[] Shown(GameHost game) => game.Do(() => new[] { "Base", "Jungle", "Snow" }.Where(area => Objects.Named(areas + area) is not null).ToArray());

    [Fact]
    public void The_player_travels_to_an_area_which_then_is_no_choice_any_more()
    {
        using var game = Open(rank: 1);
        Assert.Equal(["Jungle", "Snow"], Shown(game));
        game.Do(() => Popup.Hide());
        Assert.True(game.Do(() => CheckpointSelectStateStore.UseDefaultSpawnPoint)); // looking at the page changes no later journey

        Show(game);
        game.Player.Click(areas + "Jungle/Go");
        Assert.True(game.Player.RunUntil(() => Scenes.Active.Path == SceneNames.JUNGLE_SCENE && !SceneLoader.loadingScene, 30));
        Assert.False(game.Do(() => Popup.Showing));

        Show(game);
        Assert.Equal(["Base", "Snow"], Shown(game));
    }

    [Fact]
    public void The_mark_of_a_task_stays_while_the_page_is_open()
    {
        using var game = Open(rank: 1);
        bool IsMarked() => game.Do(static () => Objects.All<AreaCard>().Any(static card => card.seal.IsActive));
        game.Do(static () => Popup.ShowIndicatorForScene(SceneNames.JUNGLE_SCENE));
        game.Do(static () => Tell.Ask("", "", static () => { }));
        game.Run(1);
        game.Player.Press(Key.Escape);
        game.Run(1);
        Assert.True(IsMarked());

        game.Player.Press(Key.Escape);
        game.Run(1);
        Show(game);
        Assert.False(IsMarked());
    }

    [Fact]
    public void Enter_chooses_the_area_of_the_task()
    {
        using var game = Open(rank: 1);
        game.Player.Press(Key.Enter);
        game.Run(0.5f);
        Assert.True(game.Do(static () => Popup.Showing)); // no task leads anywhere

        game.Do(static () => Popup.ShowIndicatorForScene(SceneNames.JUNGLE_SCENE));
        game.Run(0.5f);
        game.Player.Press(Key.Enter);
        Assert.True(game.Player.RunUntil(static () => Scenes.Active.Path == SceneNames.JUNGLE_SCENE, 30));
    }

    [Fact]
    public void The_snow_stays_locked_until_the_player_is_far_enough()
    {
        using var game = Open(rank: 10);
        game.Player.Click(areas + "Snow/Go");
        game.Run(0.5f);
        Assert.Equal("You need to be rank 11 to access this area", game.Do(() => Objects.Named("Message")!.Get<Label>()!.text));
        Assert.True(game.Do(() => Popup.Showing));

        game.Do(() => OversightModel.Instance.PlayerXpBank.PlayerLevel = 11);
        game.Do(() => Popup.Refresh());
        game.Player.Click(areas + "Snow/Go");
        Assert.False(game.Do(() => Popup.Showing));
    }

    [Fact]
    public void Enter_is_a_yes_at_a_gate_but_not_for_who_still_hammers_it()
    {
        using var game = GameHost.InBase();
        game.Do(() => Objects.First<ChangeSceneGate>()!.OnInteraction());
        for (int i = 0; i < 5; i++)
        {
            game.Player.Press(Key.Enter); // he has not seen the question yet
            game.Run(0.25f);
        }
        for (int i = 0; i < 10; i++) game.Player.Press(Key.Space);
        game.Run(1);
        Assert.False(game.Do(() => SceneLoader.loadingScene));

        game.Player.Press(Key.Enter);
        Assert.True(game.Do(() => SceneLoader.loadingScene));
    }

    [Theory]
    [InlineData(""), InlineData("BrontosaurusA")]
    public void Whoever_comes_back_by_a_gate_stands_before_it_and_is_not_asked_again(string mount)
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            if (mount != "") Keeping.Saddle(mount, level: 5);
        });
        foreach (string area in (string[])["Jungle", "Base", "Jungle"])
        {
            var gate = game.Do(static () => EnvironmentSceneChanger.instance!.FindClosestGate()!);
            game.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Gate") { Position = gate.Position }));
            Assert.True(game.Player.RunUntil(static () => Popup.Showing, 2));
            game.Run(1);
            game.Player.Click(areas + area + "/Go");
            Assert.True(game.Player.RunUntil(() => Scenes.Active.Name == area && !SceneLoader.loadingScene, 30));
            game.SendHerdsAway();
            game.Run(1);
            Assert.False(game.Do(static () => Popup.Showing));
        }
        var end = game.Do(static () => (Gate: EnvironmentSceneChanger.instance!.FindClosestGate()!.Position, Player: Game.LocalRider!.Object.Position));
        Assert.InRange(Stroll.Distance(end.Gate, end.Player), 10, 50);
    }

    [Fact]
    public void Who_lands_before_a_gate_finds_it_open()
    {
        using var game = GameHost.InBase();
        var (pawn, climbing, gate) = game.Do(static () =>
        {
            Keeping.Saddle("PteranodonA", level: 5);
            return (Game.LocalRider!.joyPawn, Game.LocalRider.Object.Add<HeldStick>(), Objects.First<Gate>()!);
        });
        bool IsOpen() => game.Do(() => gate.anim.GetBool(gate.gateTrigger));
        game.Run(1);
        pawn.flyingInput = climbing;
        climbing.Direction = Vector3.UnitY;
        game.Run(2);
        game.Do(() => pawn.Object.Position = LandingPlace.OnGround(gate.Object.PointToWorld(new(0, 0, 10))) + new Vector3(0, 6, 0));
        climbing.Direction = default;
        game.Run(0.2f);
        Assert.Equal((true, false), (pawn.isFlying, IsOpen()));

        climbing.Direction = -Vector3.UnitY;
        Assert.True(game.Player.RunUntil(() => !pawn.isFlying, 6));
        game.Run(0.2f);
        Assert.True(IsOpen());
    }

    [Fact]
    public void Signs_say_where_a_gate_leads_and_what_a_building_is()
    {
        using var game = GameHost.InBase();
        game.Frames(2);
        var signs = game.Do(() => Objects.First<FollowTargetGenerator>()!.followTargetParent.GetAllBelow<PlayerNameOverlay>(alsoInactive: true)
            .Select(sign => sign.nameLabel.text).ToArray());
        Assert.Contains("Hatchery", signs);
        Assert.Contains("Jungle", signs);
    }

    [Theory]
    [InlineData("Hatchery", RoomType.Normal, ViewNames.MenuShop), InlineData("Notices", RoomType.Normal, ViewNames.Story),
        InlineData("Notices", RoomType.TeamPvP, ViewNames.Main), InlineData("Notices", RoomType.Normal, ViewNames.Main, true)]
    public void A_building_opens_its_page_but_not_in_a_match_or_a_fight(string building, RoomType mode, ViewNames opens, bool fights = false)
    {
        using var game = GameHost.InBase();
        game.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Main));
        game.Run(2);
        game.Do(() =>
        {
            NetworkRoomInfo.RoomType = mode;
            Game.LocalRider!.battleEntity.SetInCombat(fights);
            Objects.Named(building)!.Get<IRaycastInteractable>()!.OnInteraction();
        });
        Assert.Equal(opens, game.Do(() => MainSceneUIManager.Instance!.CurrentViewName));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_player_chooses_for_one_journey_where_in_the_area_to_arrive(bool atUsualPlace)
    {
        using var game = GameHost.InBase();
        game.Do(static () => Game.LocalRider!.joyPawn.MoveTo(new(420, 16, -12))); // far in the east
        game.Run(0.5f);
        game.Travel(SceneNames.JUNGLE_SCENE);
        Show(game);
        if (atUsualPlace) game.Player.Click("Screen/Popups/ZoneSelect/Sheet/Where/Switch");
        game.Player.Click(areas + "Base/Go");
        game.RunUntilHome();
        Assert.Equal(atUsualPlace, game.Do(static () => Game.LocalRider!.Object.Position.X < 100));
        Assert.InRange(game.Do(static () => PlayerSpawner.instance!.GetSpawnPointForMode(useDefault: false)!.Object.Position.X), -5, 10); // after a defeat
    }

    [Fact]
    public void Whoever_travels_on_foot_reads_where_his_dinosaur_is()
    {
        using var game = GameHost.InBase(prepare: static () => Preferences.Protected.SetInt("PlayerLevel", 5));
        game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 5);
        game.Do(static () =>
        {
            DialogueManager.Instance!.StopConversationInstant();
            var own = Keeping.Give("TriceratopsA");
            own.SetIsSaddled(true);
            own.Ride();
            Game.LocalRider!.DismountInstant();
        });
        game.Travel(SceneNames.JUNGLE_SCENE);
        Assert.True(game.Player.RunUntil(() =>
            game.Told == "Your dinosaur is resting at home. Press R twice to ride it", 10));
    }

    [Fact]
    public void Who_is_beaten_as_he_leaves_is_not_told_that_he_was_carried_home()
    {
        using var game = GameHost.InBase();
        StorySteps.GoTo(game, "Make a Velociraptor saddle");
        StorySteps.HearOut(game);
        StorySteps.Ride(game, "Trex");
        game.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(Game.LocalDinoBattleEntity, 1e6f));
        game.Frames(1);
        game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal));
        Assert.True(game.Player.RunUntil(static () => DialogueManager.Instance!.IsRunning, 10));
        game.Run(0.5f);
        game.Do(static () => DialogueManager.Instance!.StopConversationInstant());
        Assert.True(game.Player.RunUntil(static () => UIFramework.Instance!.CurrentInfo is not null, 5));
        Assert.Equal("Your dinosaur is resting at home. Press R twice to ride it", game.Told);
    }

    [Fact]
    public void Whoever_arrives_on_foot_is_not_beaten_before_he_sees_by_whom()
    {
        using var game = GameHost.InBase();
        game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal));
        Assert.True(game.Player.RunUntil(static () => Scenes.Active.Path == SceneNames.JUNGLE_SCENE, 10));
        game.Do(static () => Game.LocalRider!.CurrentBattleEntity.ApplyDamage(null, 1e6f));
        Assert.True(game.Player.RunUntil(static () => !SceneLoader.loadingScene, 10));
        Assert.False(game.Do(static () => Game.LocalRider!.CurrentBattleEntity.IsDead));
    }
}
