using static PexloGames.TeamMatchStateMachine;

namespace PexloGames.Tests;

public sealed class TeamMatchTests : IDisposable
{
    readonly Match match = new();

    public void Dispose() => match.Dispose();

    static TeamPvPManager Manager(GameHost game) => game.Do(() => TeamPvPManager.Instance!);
    static TeamNumber TeamOf(GameHost game) => Manager(game).localPlayersTeam;

    void RunUntil(MatchStates state) => match.RunUntil(() => match.Players.All(game => Manager(game).MatchState == state));

    GameHost Enter(string name, int kind = 3)
    {
        var game = match.NewPlayer(name, kind);
        match.Travel(game, RoomType.TeamPvP);
        return game;
    }

    /// <summary>The scores of both players' teams, as one of them sees them.</summary>
    static (int, int) Scores(GameHost seenBy, GameHost a, GameHost b) =>
        seenBy.Do(() => (Manager(seenBy).GetTeamScore(TeamOf(a)), Manager(seenBy).GetTeamScore(TeamOf(b))));

    /// <param name="changes">In the same moment the winner takes another dinosaur.</param>
    void Kill(GameHost killer, GameHost victim, bool changes = false)
    {
        var (hunter, prey) = (Match.OwnFighter(killer), Match.OwnFighter(victim));
        victim.Do(() => prey.ApplyDamage(Match.Copy(hunter, victim), 100000));
        if (changes) killer.Do(static () => HabitatManager.Instance.GetAllInhabitants()[0].PlayAs());
        match.Run(1);
    }

    [Theory]
    [InlineData(RoomType.Survival, RoomType.TeamPvP)]
    [InlineData(RoomType.TeamPvP, RoomType.Survival)]
    [InlineData(RoomType.Survival, RoomType.Survival, true)] // he only moves on to another area, hungry as he is
    public void Who_goes_straight_to_another_match_has_no_wounds_of_the_last_one(RoomType first, RoomType next, bool survivesOn = false)
    {
        const float wounded = 60, before = 1000;

        var game = match.NewPlayer("Ann", (int)CharacterDataList.DinosaurIDs.DominusTrex);
        game.Do(static () => HabitatManager.Instance.GetAllInhabitants()[0].SetIsSaddled(true)); // he rides it home
        match.Travel(game, first);
        match.Run(1);
        game.Do(() => Game.LocalDinoBattleEntity!.CurrentHealth = wounded);
        match.Travel(game, next, SceneNames.BASE_SCENE);
        match.Run(0.5f);
        var hers = Match.OwnFighter(game);
        Assert.Equal(survivesOn ? wounded : hers.GetMaxHP(), hers.GetHP());
        game.Do(() => hers.ApplyDamage(hers, wounded)); // in the very moment in which she leaves
        match.Travel(game, RoomType.Normal, SceneNames.BASE_SCENE);
        hers = Match.OwnFighter(game);
        Assert.Equal((before, "Dominus Rex"), game.Do(() => (hers.CurrentHealth, hers.Overlay.characterNameLabel.text)));
    }

    [Fact]
    public void Two_players_fight_a_whole_match_and_go_home()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        Assert.NotEqual(TeamOf(ann), TeamOf(bob));
        Assert.Equal(his.GetMaxHP(), his.GetHP());

        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        var copy = Match.Copy(his, ann);
        Assert.Equal((his.GetMaxHP(), his.Level, "Bob", false), (copy.GetMaxHP(), copy.Level, ann.Do(() => copy.Nickname), copy.Overlay.IsVisible)); // he is on his way to his place
        Assert.False(bob.Do(() => Match.Copy(hers, bob).Overlay.IsVisible));
        Assert.True(ann.Do(() => hers.IsEnemy(copy)));
        Assert.DoesNotContain(ann.Do(() => Log.Entries.ToArray()), entry => entry.Text.Contains("test dinos"));

        Kill(ann, bob);
        Assert.All(match.Players, game => Assert.Equal((1, 0), Scores(game, ann, bob)));
        match.RunUntil(() => bob.Do(() => !his.IsDead));
        bob.Do(() => his.Talents[0].LevelUp());
        match.RunUntil(() => copy.Talents[0].Level == 1);
        Assert.Equal((his.GetMaxHP(), false), ann.Do(() => (copy.GetHP(), copy.Overlay.IsVisible))); // nobody sees where he is back
        match.Run(4);
        Assert.True(ann.Do(() => copy.Overlay.IsVisible));

        ann.Do(() => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime + 1));
        RunUntil(MatchStates.MatchIsOver);
        Assert.Equal(["Your team has won!", "The enemy team has won"],
            match.Players.Select(game => game.Do(() => Manager(game).pvpTeamScoreboard.endGameHeader.text)));
        RunUntil(MatchStates.MatchIsRunning);
        Assert.All(match.Players, game => Assert.Equal((0, 0), Scores(game, ann, bob)));
        Assert.NotEqual(TeamOf(ann), TeamOf(bob));

        Kill(ann, bob);
        match.Travel(bob, RoomType.Normal, SceneNames.BASE_SCENE);
        match.Run(15);
        Assert.Equal(1000, bob.Do(() => HabitatManager.Instance.GetAllInhabitants().Single().CurrentHealth));
        var before = bob.Do(() => Game.LocalRider!.Object.Position);
        bob.Player.Hold(Key.W, 1);
        Assert.NotEqual(before, bob.Do(() => Game.LocalRider!.Object.Position));
        Assert.Single(ann.Do(() => Manager(ann).GetPvPPlayers()));
        Assert.Equal(TeamNumber.none, TeamOf(bob));
    }

    [Fact]
    public void In_survival_nobody_wears_the_colour_of_his_last_team()
    {
        var (ann, _) = (Enter("Ann"), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        var teams = ann.Do(() => Manager(ann).TeamData.Values.Select(static side => side.Color).ToArray());
        Assert.Contains(Badge(), teams);
        match.Travel(ann, RoomType.Survival);
        Assert.DoesNotContain(Badge(), teams);

        Colour Badge() => ann.Do(static () => Game.LocalDinoBattleEntity!.Overlay.rankSpriteBG!.Colour);
    }

    [Fact]
    public void Who_comes_late_finds_the_match_and_who_leaves_does_not_end_it()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        Kill(ann, bob, changes: true);

        var cid = Enter("Cid", kind: 7);
        match.Run(2);
        Assert.Equal(MatchStates.MatchIsRunning, Manager(cid).MatchState);
        Assert.Equal((1, 0), Scores(cid, ann, bob));
        Assert.Equal(3, cid.Do(() => Manager(cid).GetPvPPlayers().Count(player => player.isInitialisedAndNotDestroyed)));

        match.Leave(ann); // she was the master
        match.RunUntil(() => match.Players.All(game => game.Do(() => Net.Players.Count == 2)));
        match.Run(1);
        Kill(bob, cid);
        Assert.Equal(Scores(bob, bob, cid), Scores(cid, bob, cid));
        foreach (var game in match.Players) game.Do(() => { if (Net.IsMaster) Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime + 1); });
        RunUntil(MatchStates.MatchIsOver);
        RunUntil(MatchStates.MatchIsRunning);
        Assert.NotEqual(TeamOf(bob), TeamOf(cid));
    }

    [Fact]
    public void All_see_the_same_score_when_the_master_falls_and_when_somebody_falls_in_the_last_moment()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        bob.Line.Delay = 0.25;
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        Kill(bob, ann);
        Assert.All(match.Players, game => Assert.Equal((0, 1), Scores(game, ann, bob)));

        ann.Do(() => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime + 0.15));
        Kill(ann, bob); // she hears of it too late
        RunUntil(MatchStates.MatchIsOver);
        Assert.All(match.Players, game => Assert.Equal((0, 1), Scores(game, ann, bob)));
        Assert.All(match.Players, game => Assert.Equal(1, game.Do(() => Manager(game).GetPvPPlayers().Sum(player => player.currentScore))));
    }

    [Fact]
    public void Every_kill_counts_once_in_whatever_order_the_news_arrive_and_whoever_is_master()
    {
        var (ann, bob, cid) = (Enter("Ann"), Enter("Bob", kind: 5), Enter("Cid", kind: 7));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        Kill(bob, cid);
        cid.Do(() => Manager(cid).CountKill(Net.Players.Single(static player => player.Name == "Bob"))); // after the master's number, on a line that stood still
        match.Run(1);
        Assert.All(match.Players, game => Assert.Equal((1, 0), Scores(game, bob, cid)));

        match.RunUntil(() => cid.Do(() => !Match.OwnFighter(cid).IsDead));
        match.Run(1);
        ann.Line.IsPulled = true; // the master never hears of the next one
        Kill(bob, cid);
        match.RunUntil(() => bob.Do(static () => Net.Players.Count == 2));
        match.Run(1);
        Assert.All([bob, cid], game => Assert.Equal((2, 0), Scores(game, bob, cid)));
    }

    /// <summary>A changed game writes what it likes about itself.</summary>
    [Theory]
    [InlineData(0), InlineData(500)]
    public void Only_the_master_says_how_many_points_somebody_has(int told)
    {
        var (ann, cid, bob) = (Enter("Ann"), Enter("Cid", kind: 7), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        if (TeamOf(cid) == TeamOf(bob)) Kill(bob, ann);
        else Kill(bob, cid);
        bob.Do(() => Net.LocalPlayer.SetScore(told));
        match.Run(1);
        Assert.All(match.Players, Check);
        match.Leave(ann);
        match.Run(1);
        Assert.All(match.Players, Check);

        void Check(GameHost game) => Assert.Equal((1, 1), game.Do(() =>
            (Manager(game).GetPvPPlayers().Single(static player => player.netPlayer!.Name == "Bob").currentScore, Manager(game).GetTeamScore(TeamOf(bob)))));
    }

    [Fact]
    public void Who_comes_at_the_same_moment_is_no_friend_of_everybody()
    {
        foreach (string name in new[] { "Ann", "Bob", "Cid" }) match.NewPlayer(name);
        foreach (var game in match.Players)
        {
            game.Line.Delay = 0.2;
            game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.TeamPvP));
        }
        RunUntil(MatchStates.CountdownForNewMatch);
        match.RunUntil(() => match.Players.All(game => Manager(game).GetTotalNumPlayers() == 3));
        match.Run(1);
        Assert.Equal((MatchStates.CountdownForNewMatch, 2), (Manager(match.Players[0]).MatchState, match.Players.Select(TeamOf).Distinct().Count()));
    }

    [Fact]
    public void A_master_who_does_nothing_does_not_hold_the_match()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        ann.Do(() => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime + 1));
        ann.Do(() => Manager(ann).Enabled = false);
        match.Run(Net.SecondsOfPatience + 4);
        Assert.Equal((true, MatchStates.CountdownForNewMatch), bob.Do(() => (Net.IsMaster, Manager(bob).MatchState)));
    }

    [Fact]
    public void Whose_master_goes_as_the_next_match_is_announced_goes_on_with_it()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        ann.Do(() => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime + 1));
        match.RunUntil(() => ann.Do(static () => Net.ServiceTime > Net.Room!.Properties.Get(MATCH_END_TIME, 0.0) + SHOW_SCORES_DURATION - 0.2));
        Together.Run(0.5f, [ann]); // his game stands still for a moment
        match.Leave(ann);
        match.Run(1);
        Assert.Equal((true, MatchStates.CountdownForNewMatch), bob.Do(() => (Net.IsMaster, Manager(bob).MatchState)));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_asks_to_change_sides_as_the_master_is_replaced_is_heard_by_the_next_one_or_told_why_not(bool areSidesUneven)
    {
        foreach (string name in (string[])["Ann", "Bob", "Cid"]) Enter(name);
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        var one = match.Players.First(static game => game.Do(() => !Net.IsMaster && Manager(game).GetCanLocalPlayerChangeTeams()));
        var (master, team) = (match.Players.Single(static game => game.Do(static () => Net.IsMaster)), TeamOf(one));
        master.Do(static () => Net.SetMaster(Net.NextPlayer(Net.Master)));
        one.Do(() => Manager(one).OnTeamSwapButtonPressed());
        if (!areSidesUneven) match.Leave(match.Players.First(game => game != one && TeamOf(game) == team));
        match.Run(1);
        Assert.Equal((areSidesUneven, areSidesUneven ? "" : "The sides are equal now"),
            (team != TeamOf(one), one.Told));
    }

    [Fact]
    public void Whoever_goes_before_a_newcomer_has_seen_him_is_no_enemy()
    {
        var ann = Enter("Ann");
        var bob = match.NewPlayer("Bob", kind: 5);
        bob.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.TeamPvP));
        match.RunUntil(() => bob.Do(static () => Net.Players.Count == 2 && NetworkRoomInfo.IsTeamPvPRoom));
        match.Leave(ann);
        match.RunUntil(() => bob.Do(static () => !SceneLoader.loadingScene));
        Assert.Equal(1, Manager(bob).GetTotalNumPlayers());
    }

    [Fact]
    public void Who_falls_before_a_match_begins_it_with_the_others()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        var exchanged = bob.Do(static () =>
        {
            var hurt = Game.CurrentMountedDino!.dinoBlueprint!;
            hurt.CurrentHealth = 60;
            Keeping.Give("Trex").PlayAs();
            return hurt;
        });
        ann.Do(() => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime + 1));
        RunUntil(MatchStates.CountdownForNewMatch);
        match.Run(5);
        Kill(ann, bob);
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(0.5f);
        Vector3 Place() => bob.Do(() => Game.LocalRider!.Object.Position);
        var place = Place();
        Assert.Equal(ViewNames.Follow, bob.Do(() => MainSceneUIManager.Instance!.CurrentViewName));
        Assert.Equal(exchanged.Stats.TotalHealth, exchanged.CurrentHealth);
        match.Run(6);
        Assert.InRange((Place() - place).Length(), 0, 1);
    }

    [Fact]
    public void A_fight_a_charge_and_a_walk_to_an_enemy_end_when_the_next_match_begins()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        ann.Do(() => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime + 1));
        RunUntil(MatchStates.CountdownForNewMatch);
        var (hers, copy) = (Match.OwnFighter(ann), Match.Copy(Match.OwnFighter(bob), ann));
        match.Run(COUNTDOWN_TO_NEXT_MATCH_LENGTH - 1);
        ann.Do(() =>
        {
            hers.SetInCombat(true);
            var charge = hers.Spells[1];
            charge.BaseLevel = 1;
            hers.Net!.PushCastSpell(hers.Net.BuildAbilityPacket(hers, charge));
            var rider = Game.LocalRider!;
            rider.targetActionAI.PerformActionOnTargetWhenInRange(rider.joyPawn.animator.Object, copy.Object.Get<TargettableDino>()!, 3, new() { actionToPerform = static () => { } });
        });
        match.Run(0.2f);
        (bool, bool, bool) Busy() => ann.Do(() => (hers.InCombat, hers.CurrentSpell is not null, Game.LocalRider!.targetActionAI.HasTarget));
        Assert.Equal((true, true, true), Busy());
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(0.2f);
        Assert.Equal((false, false, false), Busy());
    }

    [Fact]
    public void Who_changes_sides_ends_his_charge_and_may_change_again_while_he_reads_the_scores()
    {
        foreach (string name in (string[])["Ann", "Bob", "Cid"]) Enter(name);
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        var one = match.Players.First(static game => game.Do(() => Manager(game).GetCanLocalPlayerChangeTeams()));
        var (own, board, team) = (Match.OwnFighter(one), Manager(one).pvpTeamScoreboard, TeamOf(one));
        one.Do(() =>
        {
            own.Spells[1].BaseLevel = 1;
            own.Net!.PushCastSpell(own.Net.BuildAbilityPacket(own, own.Spells[1]));
            board.Show();
        });
        match.Run(1);
        Assert.NotNull(own.CurrentSpell);
        one.Player.Click("Sheet/Change");
        match.Run(1);
        Assert.NotEqual(team, TeamOf(one));
        Assert.Null(own.CurrentSpell);
        Assert.False(board.JoinTeamButton.Object.IsActive);
        match.RunUntil(() => board.JoinTeamButton.Object.IsActive);
        Assert.True(board.Showing);

        one.Do(() => own.ApplyDamage(own, 1e6f));
        match.Run(0.5f);
        Assert.True(one.Do(static () => PlayerScreen.IsFilmRunning));
        one.Do(() => Manager(one).OnTeamSwapButtonPressed()); // as if he had fallen before the answer
        match.Run(1);
        Assert.Equal((team, false, false), one.Do(() => (TeamOf(one), own.IsDead, PlayerScreen.IsFilmRunning)));
    }

    [Fact]
    public void The_teams_are_named_in_the_language_that_is_chosen()
    {
        var ann = Enter("Ann");
        ann.Do(static () => Languages.Set("Deutsch"));
        var names = Manager(ann).pvpTeamScoreUI;
        Assert.Equal(("FREUNDE", "GEGNER"), (names.allyTeamName.text, names.enemyTeamName.text));
    }

    [Fact]
    public void The_key_that_opens_the_scores_closes_them_and_the_next_room_shows_its_countdown()
    {
        var ann = Enter("Ann");
        var board = Manager(ann).pvpTeamScoreboard;
        match.Travel(ann, RoomType.TeamPvP, SceneNames.BASE_SCENE);
        Assert.True(board.Showing);

        RunUntil(MatchStates.MatchIsRunning);
        foreach (bool opens in (bool[])[true, false])
        {
            match.Run(1);
            ann.Do(static () => Tell.Player("The playing field ends here"));
            ann.Player.Press(Key.Tab);
            match.Run(1);
            Assert.Equal(opens, board.Showing);
            Assert.Equal(opens, !ann.Do(static () => UIFramework.Instance!.IsShowingInfo)); // it would lie over the board
        }
    }

    [Fact]
    public void Who_is_alone_is_told_so_and_called_to_fight_when_an_enemy_comes()
    {
        var ann = Enter("Ann");
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(2);
        Assert.Equal("No enemies!", ann.Do(static () => MatchCall.Instance!.word.text));
        ann.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        Enter("Bob", kind: 5);
        match.Run(8);
        Assert.Equal("No enemies!", ann.Do(static () => MatchCall.Instance!.word.text)); // he would not see it
        ann.Do(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        match.Run(1);
        Assert.True(ann.Do(static () => MatchCall.Instance!.Showing));
        Assert.All(match.Players, static game => Assert.Equal("Fight!", game.Do(static () => MatchCall.Instance!.word.text)));
    }

    /// <summary>The lone one of three has left.</summary>
    [Fact]
    public void Whoever_has_no_enemies_reads_what_he_can_do_about_it()
    {
        var (ann, bob, eve) = (Enter("Ann"), Enter("Bob", kind: 5), Enter("Eve"));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(2);
        var lone = match.Players.Single(game => match.Players.Count(other => TeamOf(other) == TeamOf(game)) == 1);
        match.Leave(lone);
        match.Run(3);
        Assert.All(match.Players, static game => Assert.StartsWith("You're all on one side.", Call(game)));

        var away = match.Players[0];
        away.Do(static () => Objects.First<InactivityTimer>()!.SetInactiveNotificationTime(1));
        match.RunUntil(() => away.Do(static () => Net.OfflineMode && Net.InRoom));
        away.Do(static () => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime));
        match.RunUntil(() => Manager(away).MatchState == MatchStates.MatchIsOver);
        match.RunUntil(() => Manager(away).MatchState == MatchStates.MatchIsRunning);
        match.Run(3);
        Assert.StartsWith("You were away.", Call(away));

        static string Call(GameHost game) => game.Do(static () => MatchCall.Instance!.line.text);
    }

    [Fact]
    public void Who_has_an_enemy_behind_him_is_told_to_turn_and_once_bitten_can_strike_back()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        var behind = ann.Do(() => hers.Object.Position - hers.Object.Forward * 9);
        bob.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Behind") { Position = behind }));
        var copy = Match.Copy(his, ann);
        match.RunUntil(() => ann.Do(() => !copy.Object.IsHidden));
        match.Run(1);
        Assert.Null(ann.Do(static () => Game.LocalRider!.riderTargettingController.targetTransform));
        ann.Player.Press(Key.Space);
        Assert.Equal("Turn to the enemy next to you", ann.Told);
        ann.Do(() => hers.ApplyDamage(copy, 10));
        match.Run(0.5f);
        Assert.Same(copy.Object, ann.Do(static () => Game.LocalRider!.riderTargettingController.targetTransform));
    }

    /// <summary>He sways in the saddle, and the view follows whom he can strike.</summary>
    [Theory]
    [InlineData(36)]
    [InlineData(46)]
    public void An_enemy_beside_whom_he_stands_is_his_target_all_the_time_or_never(float aside)
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        var place = ann.Do(() => hers.Object.Position + Vector3.Transform(hers.Object.Forward, Turn.Yaw(aside)) * 9);
        bob.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Aside") { Position = place }));
        var copy = Match.Copy(his, ann);
        match.RunUntil(() => ann.Do(() => !copy.Object.IsHidden));
        match.Run(2);
        HashSet<SceneObject?> targets = [];
        for (int i = 0; i < 60; i++)
        {
            targets.Add(ann.Do(static () => Game.LocalRider!.riderTargettingController.targetTransform));
            match.Run(0.2f);
        }
        Assert.Single(targets);
    }

    [Fact]
    public void Who_wins_in_the_air_sees_himself_below_the_results()
    {
        const float board = 0.5f; // its lower edge, as a share of the picture

        var (ann, bob) = (Enter("Ann", (int)CharacterDataList.DinosaurIDs.PteranodonA), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        Kill(ann, bob);
        ann.Do(static () => Input.Set(Key.Shift, true));
        match.Run(2);
        ann.Do(static () => Input.Set(Key.Shift, false));
        ann.Do(() => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime + 1));
        RunUntil(MatchStates.MatchIsOver);
        match.Run(4);
        var head = ann.Do(static () => GameCamera.Instance.Camera.ToViewport(Game.CurrentMountedDino!.Object.Get<EntityRigTracking>()!.Get(Point.Head)!.Position));
        Assert.InRange(head.Y, 0.2f, board);
    }

    [Fact]
    public void Whoever_is_back_but_not_yet_seen_is_no_target()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", kind: 5));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(0.5f);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        var ahead = ann.Do(() => hers.Object.Position + hers.Object.Forward * 9);
        bob.Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Ahead") { Position = ahead }));
        var copy = Match.Copy(his, ann);
        ann.Do(() => hers.ApplyDamage(copy, 10)); // whoever has struck her is looked for first
        match.Run(2);
        Assert.Equal((true, null), ann.Do(() => (copy.Object.IsHidden, Game.LocalRider!.riderTargettingController.targetTransform)));
        match.RunUntil(() => ann.Do(() => !copy.Object.IsHidden));
        match.Run(1);
        Assert.Same(copy.Object, ann.Do(static () => Game.LocalRider!.riderTargettingController.targetTransform));
    }

    [Fact]
    public void Whoever_strikes_as_soon_as_he_is_back_is_seen_and_so_is_what_his_spell_leaves()
    {
        var (ann, bob) = (Enter("Ann"), Enter("Bob", (int)CharacterDataList.DinosaurIDs.Trex));
        bob.Do(static () => Game.LocalRider!.battleEntity.SpawnCompanion(CompanionManager.LoadCompanionPrefab("Pip"), null));
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(0.5f);
        var his = Match.OwnFighter(bob);
        var copy = Match.Copy(his, ann);
        Assert.Equal((true, true), ann.Do(() => (copy.Object.IsHidden, Companion().IsHidden)));

        bob.Do(() =>
        {
            his.GetAbility<Abilities.Fissure>()!.LevelUp();
            his.Stamina = 1;
        });
        match.RunUntil(() => copy.GetAbility<Abilities.Fissure>()!.Level == 1);
        bob.Do(() => his.UseAbility(his.GetAbility<Abilities.Fissure>()!, his));
        match.RunUntil(() => ann.Do(Cleft) is not null);
        Assert.Equal((false, false, false, true), ann.Do(() => (copy.Object.IsHidden, Companion().IsHidden, Cleft()!.IsHidden, copy.Overlay.IsVisible)));

        static SceneObject Companion() => Objects.All<Companion>().Single().Object;

        static SceneObject? Cleft() => Scenes.All.SelectMany(static scene => scene.Roots).FirstOrDefault(static root => root.Name == "Fissure");
    }

    [Fact]
    public void A_dinosaur_travels_in_few_bits()
    {
        var ann = match.NewPlayer("Ann");
        byte[] data = ann.Do(() =>
        {
            var dino = Game.CurrentMountedDino!;
            dino.battleEntity!.AsBlockable.SetBlockCount(1);
            return PvPPlayer.PackDinoData(dino, makeDinoInvisibleOnUnpack: false);
        });
        var bits = CompressionExtentions.ToBoolList(data);
        int index = 0;
        Assert.Equal(1000, CompressionExtentions.DecodeInt(bits, ref index, 16, 1));
        Assert.Equal(1, CompressionExtentions.DecodeInt(bits, ref index, 5, 1));
        Assert.Equal(1, CompressionExtentions.DecodeInt(bits, ref index, 2, 1));
        Assert.False(CompressionExtentions.DecodeBool(bits, ref index));
        Assert.Equal(1, CompressionExtentions.DecodeInt(bits, ref index, 2, 0));
        Assert.Equal((58 + 16 * ann.Do(() => Match.OwnFighter(ann).AllAbilities().Count) + 7) / 8, data.Length);
    }
}
