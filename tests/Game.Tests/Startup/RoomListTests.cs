namespace PexloGames.Tests;

/// <summary>Out of the settings to the list of rooms, and from there into a room of the player's choice.</summary>
public sealed class RoomListTests : IDisposable
{
    const string panel = "Interface/ChooseRoomPanel", list = panel + "/Rooms/RoomListGrid";

    readonly ServiceHost service = new();
    readonly GameHost ann, bob;
    GameHost? stranger;

    public RoomListTests()
    {
        ann = GameHost.InBase(service, "Ann");
        bob = GameHost.InBase(service, "Bob");
    }

    public void Dispose()
    {
        ann.Dispose();
        bob.Dispose();
        stranger?.Dispose();
        service.Dispose();
    }

    GameHost[] All => stranger is null ? [ann, bob] : [ann, bob, stranger];

    static string Room(GameHost game) => game.Do(() => Net.Room is { } room ? RoomNameUtility.GetDisplayRoomName(room.Name) : "none");
    static int Riders(GameHost game) => game.Do(() => Objects.All<Rider>().Count());

    void GoToList(GameHost game)
    {
        game.Do(() => Objects.First<MenuUI>()!.ChangeRoom());
        Together.RunUntil(() => game.Do(() => Scenes.Active.Name == "Trans" && LoadingScreenController.Instance!.fillPanel.alpha == 0), All);
    }

    static bool IsThere(GameHost game) => game.Do(() => Scenes.Active.Name == "Base" && LoadingScreenController.Instance!.fillPanel.alpha == 0);

    void Arrive(GameHost game)
    {
        Together.RunUntil(() => IsThere(game), All);
        Together.Run(1, All);
    }

    void ReadsNews(GameHost game, string beginning) => Together.RunUntil(() => game.Do(() =>
        UIFramework.Instance!.CurrentInfo?.GetAllBelow<Label>().Any(label => label.text.StartsWith(beginning)) == true), All);

    /// <summary>Strangers were there first, so whoever comes by chance comes to them.</summary>
    [Fact]
    public void Friends_who_chose_a_room_are_together_again_after_a_journey()
    {
        stranger = GameHost.InBase(service, "Eve");
        const string name = "Base"; // as he wrote it, although the game has a word for that
        GoToList(ann);
        ann.Do(static () =>
        {
            var page = Objects.First<ChooseRoomPanel>()!;
            page.roomNameInput.Value = name;
            page.CreateRoom();
        });
        Arrive(ann);
        GoToList(bob);
        bob.Do(static () => Objects.First<ChooseRoomPanel>()!.JoinRoom(Net.Listings.Single(static room => room.Name.EndsWith("Base"))));
        Arrive(bob);
        Travel(SceneNames.JUNGLE_SCENE, bob);
        Travel(SceneNames.BASE_SCENE, bob);
        Assert.Equal((name, 2), (Room(bob), Riders(ann)));

        Travel(SceneNames.JUNGLE_SCENE, ann, bob); // now it is gone, and there is only the other one
        Travel(SceneNames.BASE_SCENE, ann, bob);
        Assert.Equal(Room(ann), Room(bob));
        Assert.Equal(3, Riders(ann));

        stranger.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.SNOW_SCENE), RoomType.Normal));
        Travel(SceneNames.JUNGLE_SCENE, ann, bob);
        Travel(SceneNames.BASE_SCENE, ann, bob); // there is none at all
        Assert.Equal((name, name, 2), (Room(ann), Room(bob), Riders(ann)));

        ann.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        Together.Run(1, All);
        Assert.Equal(name, ann.Do(static () => Objects.First<MenuUI>()!.roomNameLabel.UiLabel.text));

        void Travel(string scene, params GameHost[] some)
        {
            foreach (var game in some) game.Do(() => SceneLoader.PrepareAndLoadNewScene(new(scene), RoomType.Normal));
            Together.RunUntil(() => some.All(game => game.Do(static () => !SceneLoader.loadingScene && Net.InRoom)), All);
            Together.Run(2, All);
        }
    }

    [Fact]
    public void A_player_founds_a_room_and_another_joins_it_from_the_list()
    {
        ann.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        Together.Run(ann, bob, 1);
        GoToList(ann);
        Assert.Equal(1, Riders(bob));
        const string name = "42 YARDS OF A THOUSAND BONES"; // behind the number of the room, it would look like a telephone number
        ann.Player.Click(panel + "/RoomNameInput"); // what he writes replaces the suggested name
        ann.Player.Type(name);
        ann.Player.Click(panel + "/CreateRoomButton");
        Arrive(ann);
        Assert.Equal((name, 1), (Room(ann), Riders(ann)));
        Assert.True(ann.Do(static () => SoundManager.Instance!.playMovementSounds)); // the page that he left from had silenced them

        GoToList(bob);
        var row = Assert.Single(bob.Do(() => Objects.Named(list)!.Children.ToArray()));
        bob.Do(() =>
        {
            Label shown = row.Children[0].Get<Label>()!, players = row.Children[1].Get<Label>()!;
            Assert.Equal(name, shown.text);
            Assert.True(shown.left + shown.WrittenSize.X < players.left);
        });
        var join = bob.Do(() => row.GetAbove<Interface>()!.ToScreen(row.Children[2].Position));
        bob.Player.Touch(join, down: true);
        bob.Do(static () => Objects.First<Trans>()!.UpdateRoomList([.. Net.Listings])); // others come and go all the time
        bob.Player.Touch(join, down: false);
        Arrive(bob);
        Assert.Equal((name, 2, 2), (Room(bob), Riders(bob), Riders(ann)));
    }

    [Fact]
    public void Whoever_is_taken_elsewhere_as_he_sets_out_for_the_list_arrives_there()
    {
        ann.Do(static () => Objects.First<MenuUI>()!.ChangeRoom());
        Together.Run(ann, bob, 0.1f);
        ann.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal)); // his defeat is over, for example
        Together.RunUntil(() => ann.Do(static () => !SceneLoader.loadingScene), ann, bob);
        Assert.Equal((SceneNames.JUNGLE_SCENE, false), ann.Do(static () => (Scenes.Active.Path, Net.OfflineMode)));
    }

    /// <summary>While one player is on his long way into a room, the list goes on changing.</summary>
    [Fact]
    public void Two_players_found_rooms_at_once()
    {
        GoToList(ann);
        GoToList(bob);
        ann.Line.Delay = 0.3;
        ann.Player.Click(panel + "/CreateRoomButton");
        bob.Player.Click(panel + "/CreateRoomButton");
        Together.RunUntil(() => IsThere(ann) && IsThere(bob), ann, bob);
        Assert.Equal((1, 1), (Riders(ann), Riders(bob)));
    }

    [Fact]
    public void Whose_room_is_gone_gets_another_one()
    {
        GoToList(ann);
        var bobs = ann.Do(() => Net.Listings.Single());
        bob.Do(() => Net.Disconnect());
        bob.Do(() => Net.OfflineMode = true);
        Together.Run(ann, bob, 1);
        ann.Do(() => Objects.First<ChooseRoomPanel>()!.JoinRoom(bobs));
        Arrive(ann);
        Assert.False(ann.Do(() => Net.OfflineMode || !Net.InRoom || Net.Room!.Name == bobs.Name));
        ReadsNews(ann, "That room is full or gone");
    }

    [Fact]
    public void Who_is_cut_off_while_he_looks_for_another_match_goes_home()
    {
        ann.Travel(SceneNames.JUNGLE_SCENE, RoomType.TeamPvP);
        GoToList(ann);
        service.Kill();
        Together.RunUntil(() => ann.Do(static () => Game.IsPlayerAtHome && NetworkRoomInfo.IsStoryRoom), ann, bob);
    }

    [Fact]
    public void Who_chose_his_match_from_the_list_goes_on_in_it_after_a_broken_line()
    {
        const float wounded = 300;

        foreach (var game in All)
        {
            game.Do(static () => Keeping.Give("TriceratopsA").PlayAs());
            game.Travel(SceneNames.JUNGLE_SCENE, RoomType.TeamPvP);
        }
        GoToList(ann);
        ann.Do(static () => Objects.First<ChooseRoomPanel>()!.JoinRoom(Net.Listings.Single()));
        Together.RunUntil(() => All.All(static game => game.Do(static () =>
            Net.Players.Count == 2 && !SceneLoader.loadingScene && TeamPvPManager.Instance is { MatchState: TeamMatchStateMachine.MatchStates.MatchIsRunning })), All);
        Together.Run(1, All);
        foreach (var game in All) game.Do(static () => TeamPvPManager.Instance!.IncreasePvPPlayerScore(Net.Players.Single(static player => player.Name == "Ann"), 2));
        Together.Run(1, All);
        var team = ann.Do(() =>
        {
            Game.LocalDinoBattleEntity!.CurrentHealth = wounded;
            return TeamPvPManager.Instance!.localPlayersTeam;
        });
        ann.Line.IsPulled = true;
        Together.Run(12, All);
        ann.Line.IsPulled = false;
        Together.RunUntil(() => Riders(ann) == 2 && Riders(bob) == 2, All);
        Together.Run(2, All);
        Assert.Equal((team, "2", wounded), ann.Do(static () =>
            (TeamPvPManager.Instance!.localPlayersTeam, TeamPvPManager.Instance.pvpScoreUI.killCountLabel.text, Game.LocalDinoBattleEntity!.GetHP())));
    }

    /// <summary>Also in the moment in which the list appears.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    public void Without_a_service_the_player_is_back_where_he_was_and_reads_why(float later)
    {
        ann.Do(() => Objects.First<MenuUI>()!.ChangeRoom());
        Together.RunUntil(() => ann.Do(() => Scenes.Active.Name == "Trans"), ann, bob);
        Together.Run(ann, bob, later);
        service.Dispose();
        Arrive(ann);
        Assert.True(ann.Do(() => Net.OfflineMode && Game.LocalRider!.joyPawn.CanMove));
        ReadsNews(ann, "The others can't be reached");
    }

    /// <summary>He had chosen to be alone before he asked for a room.</summary>
    [Fact]
    public void Who_came_by_the_list_can_play_alone_again()
    {
        ann.Do(() => MenuSwitches.SwitchOfflinePreference());
        Arrive(ann);
        Assert.True(ann.Do(() => Net.OfflineMode));
        GoToList(ann);
        ann.Player.Click(panel + "/CreateRoomButton");
        Arrive(ann);
        Assert.Equal("Play alone", ann.Do(() => MenuSwitches.OtherWay));
        Assert.False(ann.Do(static () => TransDDOL.Instance!.PlaysAlone || Preferences.Plain.GetBool(TransDDOL.OFFLINE_PREF_KEY)));

        ann.Do(() => MenuSwitches.SwitchOfflinePreference());
        Arrive(ann);
        Assert.True(ann.Do(() => Net.OfflineMode));
    }

    /// <summary>However long the way into the new room takes. Without a saddle he still plays as it.</summary>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(true, 0.3)]
    [InlineData(false, 0)]
    public void The_dinosaur_that_the_player_rode_comes_along(bool hasSaddle, double delay)
    {
        ann.Do(() =>
        {
            var own = Keeping.Give("TriceratopsA");
            own.SetIsSaddled(hasSaddle);
            HabitatManager.Instance.MoveOutOfHabitat(own.FacilityEntityID, Game.LocalRider!, progressQuest: true, playAsWild: !hasSaddle);
        });
        Together.Run(ann, bob, 2);
        Assert.NotNull(ann.Do(() => Game.CurrentMountedDino));

        ann.Line.Delay = delay;
        GoToList(ann);
        ann.Player.Click(panel + "/CreateRoomButton");
        Arrive(ann);
        Assert.Equal((Species.Triceratops, !hasSaddle), ann.Do(static () => (Game.CurrentMountedDino?.species, Game.LocalRider!.PlayingAsDino)));
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void Who_goes_home_from_a_match_keeps_only_one_with_a_saddle(bool hasSaddle, bool byTheList)
    {
        ann.Do(() =>
        {
            var own = Keeping.Give("TriceratopsA");
            own.SetIsSaddled(hasSaddle);
            own.PlayAs();
        });
        ann.Travel(SceneNames.JUNGLE_SCENE, RoomType.Survival);
        if (byTheList)
        {
            GoToList(ann);
            Together.Run(ann, bob, 1);
            ann.Player.Click("Interface/HomeButton/Home");
        }
        else ann.Do(static () => TransDDOL.Instance!.LoadMainScene());
        Together.Run(ann, bob, 1);
        Arrive(ann);
        Assert.Equal((RoomType.Normal, hasSaddle), ann.Do(static () => (NetworkRoomInfo.RoomType, Game.CurrentMountedDino is not null)));
    }

    [Fact]
    public void The_way_home_leads_into_any_room_of_the_base()
    {
        GoToList(ann);
        Together.Run(ann, bob, 1);
        ann.Player.Press(Key.Escape); // presses the button for it
        Arrive(ann);
        Assert.Equal((2, 2), (Riders(ann), Riders(bob)));
    }

    [Fact]
    public void No_name_is_suggested_that_a_room_in_the_list_has() => ann.Do(static () =>
    {
        string[] taken = [.. Enumerable.Range(0, 400).Select(static _ => RoomNameUtility.GetRandomDisplayName()).Distinct().Order().Skip(1)];
        Assert.Single(Enumerable.Range(0, 50).Select(_ => RoomNameUtility.GetRandomDisplayName(taken)).Distinct());
    });
}
