using PexloGames.Abilities;

namespace PexloGames.Tests;

/// <summary>What happens to a player in his own game happens to his copies in those of the others too.</summary>
public sealed class CopyTests : IDisposable
{
    readonly Match match = new();

    public void Dispose() => match.Dispose();

    /// <summary>Returns when no match will begin for some minutes, because that would end what he does.</summary>
    GameHost Enter(string name, RoomType mode, string species = "TriceratopsA")
    {
        var game = match.NewPlayer(name);
        game.Do(() =>
        {
            var dino = Keeping.Give(species);
            dino.LevelUp(9);
            dino.Ride();
        });
        match.Travel(game, mode);
        if (mode == RoomType.TeamPvP) match.RunUntil(() => game.Do(static () => TeamPvPManager.Instance!.MatchState == TeamMatchStateMachine.MatchStates.MatchIsRunning));
        return game;
    }

    void Charge(GameHost game)
    {
        var fighter = Match.OwnFighter(game);
        game.Do(() => fighter.GetAbility<Charge>()!.LevelUp());
        match.Run(1);
        game.Do(() =>
        {
            fighter.Stamina = 1;
            fighter.UseAbility(fighter.GetAbility<Charge>()!, fighter);
        });
        match.Run(1);
    }

    [Theory]
    [InlineData(RoomType.TeamPvP), InlineData(RoomType.Survival)]
    public void Nothing_of_what_he_did_or_suffered_goes_on_after_his_fall(RoomType mode)
    {
        var (ann, bob) = (Enter("Ann", mode), Enter("Bob", mode));
        match.Run(2);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        var copy = Match.Copy(his, ann);
        Charge(bob);
        ann.Do(() => copy.ApplyBuff(Buff.Stun, 20));
        Assert.Equal((true, true), ann.Do(() => (copy.CurrentSpell is Charge, copy.Stunned)));

        bob.Do(() => his.ApplyDamage(Match.Copy(hers, bob), 100000));
        match.Run(1);
        Assert.Equal((true, false, false), ann.Do(() => (copy.IsDead, copy.CurrentSpell is Charge, copy.Stunned)));
        match.RunUntil(() => bob.Do(() => !his.IsDead));
        match.Run(1);
        Assert.True(ann.Do(() => copy.Object.Get<Collider>()!.Enabled));
    }

    [Fact]
    public void Whoever_comes_late_sees_each_mouth_where_it_is_and_no_bar_over_the_fallen()
    {
        var (ann, bob) = (Enter("Ann", RoomType.Survival), match.NewPlayer("Bob"));
        var hers = Match.OwnFighter(ann);
        ann.Do(() => hers.ApplyDamage(hers, 100000));
        match.Run(1);
        match.Travel(bob, RoomType.Survival);
        match.RunUntil(() => bob.Do(() => Match.Copy(hers, bob).IsInitialised));
        var copy = Match.Copy(hers, bob);
        Assert.Equal((true, false), bob.Do(() => (copy.IsDead, copy.Overlay.IsVisible)));
        match.RunUntil(() => bob.Do(() => !copy.IsDead && copy.Overlay.IsVisible));
        match.Run(1);
        Assert.True(bob.Do(() => copy.Object.PointFromWorld(copy.RigPoint(Point.Mouth).Position).Z) > 3);
    }

    [Fact]
    public void A_charge_goes_along_neither_to_a_match_nor_on_nor_home()
    {
        var ann = Enter("Ann", RoomType.Normal);
        ann.Do(static () => ((PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!).SetIsSaddled(true));
        foreach (var (scene, mode) in new[] { (SceneNames.JUNGLE_SCENE, RoomType.Survival), (SceneNames.SNOW_SCENE, RoomType.Survival), (SceneNames.BASE_SCENE, RoomType.Normal) })
        {
            Charge(ann);
            Assert.IsType<Charge>(Match.OwnFighter(ann).CurrentSpell);
            match.Travel(ann, mode, scene);
            Assert.Null(Match.OwnFighter(ann).CurrentSpell);
        }
    }

    [Fact]
    public void Who_learns_something_while_another_reads_keeps_his_name_and_stays_stunned()
    {
        var (ann, bob) = (Enter("Ann", RoomType.Survival), Enter("Bob", RoomType.Survival));
        match.Run(5);
        var his = Match.OwnFighter(bob);
        var copy = Match.Copy(his, ann);
        ann.Do(() =>
        {
            copy.ApplyBuff(Buff.Stun, 20);
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings);
        });
        match.Run(1);
        bob.Do(() => his.Talents[0].LevelUp());
        match.RunUntil(() => copy.Talents[0].Level == 1);
        Assert.False(copy.Overlay.Object.IsActive);

        ann.Do(static () => MainSceneUIManager.Instance!.LeaveMenu());
        match.Run(1);
        Assert.Equal((true, true, true), (copy.Overlay.Object.IsActive, copy.Overlay.IsVisible, copy.Stunned));
    }

    [Fact]
    public void Who_is_run_over_in_survival_can_strike_back()
    {
        var (ann, bob) = (Enter("Ann", RoomType.Survival), Enter("Bob", RoomType.Survival));
        match.Run(2);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        var copy = Match.Copy(his, ann);
        ann.Do(static () => Array.ForEach([.. Objects.All<TargettableWater>()], static water => Objects.Destroy(water)));
        bob.Do(() => Game.LocalRider!.joyPawn.MoveTo(hers.Position + hers.Object.Forward * 12));
        match.Run(1);
        Charge(bob);
        Assert.Null(ann.Do(static () => Game.LocalRider!.riderTargettingController.targetTransform));

        ann.Do(() => hers.ApplyDamage(copy, 10));
        match.Run(0.5f);
        Assert.Same(copy.Object, ann.Do(static () => Game.LocalRider!.riderTargettingController.targetTransform));
    }

    [Fact]
    public void Of_equal_survivors_one_leads_and_all_agree_who()
    {
        GameHost[] games = [match.NewPlayer("Ann"), match.NewPlayer("Bob"), match.NewPlayer("Cid")];
        foreach (var game in games) game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Survival));
        match.RunUntil(() => games.All(static game => game.Do(static () => !SceneLoader.loadingScene && Net.Players.Count == 3 && SurvivalPlayer.All.Count == 3)));
        match.Run(3);
        Assert.Single(games.Select(Ranking).Distinct());

        foreach (var game in games) game.Do(static () => Game.LocalDinoBattleEntity!.SurvivalPlayer!.AddPoints(3, networkPointChange: true));
        match.Run(1);
        Assert.Single(games.Select(Ranking).Distinct());

        static string Ranking(GameHost game) => game.Do(static () => string.Join(", ", SurvivalPlayer.Ranking.Select(static one => $"{one.NickName} {one.points}")));
    }

    [Fact]
    public void Who_was_seen_through_as_a_friend_is_solid_as_an_enemy()
    {
        GameHost[] games = [Enter("Ann", RoomType.TeamPvP), Enter("Bob", RoomType.TeamPvP), Enter("Cid", RoomType.TeamPvP)];
        match.Run(2);
        var team = games.GroupBy(static game => game.Do(static () => TeamPvPManager.Instance!.localPlayersTeam)).Single(static team => team.Count() == 2).ToArray();
        var (ann, mate, enemy) = (team[0], team[1], games.Except(team).Single());
        var (copy, target) = (Match.Copy(Match.OwnFighter(mate), ann), Match.Copy(Match.OwnFighter(enemy), ann));
        bool IsGhost() => ann.Do(() => Dither.IsSeenThrough(copy.Dino!.dinoMeshRenderer!) || copy.Object.Get<DontUndither>() is not null);
        var targets = ann.Do(static () => Game.LocalRider!.riderTargettingController);
        ann.Do(() =>
        {
            Game.LocalRider!.joyPawn.MoveTo(target.Position + new Vector3(8, 0, 0));
            Game.LocalRider.joyPawn.Object.LookAt(target.Position);
        });
        match.RunUntil(() => ann.Do(() => targets.currentTargettable?.Object == target.Object));
        Assert.True(IsGhost());
        DitherAllies allies = new();
        ann.Do(() => // in one frame, as when he changes his target
        {
            allies.DitherAllAllies();
            allies.UnditherAllAllies();
            allies.DitherAllAllies();
        });
        match.Run(0.2f);
        Assert.InRange(ann.Do(() => Dither.ShareOf(copy.Object)), 0.3f, 1);
        ann.Do(allies.UnditherAllAllies);

        mate.Do(static () => Net.LocalPlayer.SetTeam(TeamPvPManager.Instance!.enemyTeam));
        match.Run(1);
        Assert.True(ann.Do(() => Match.OwnFighter(ann).IsEnemy(copy)));
        ann.Do(() => Game.LocalRider!.joyPawn.MoveTo(Stroll.OnGround(target.Position - new Vector3(90, 0, 90))));
        match.RunUntil(() => ann.Do(() => targets.currentTargettable is null));
        match.Run(0.2f);
        Assert.False(IsGhost());
    }

    [Theory]
    [InlineData("side"), InlineData("dinosaur"), InlineData("place")]
    public void Whoever_gets_another_side_dinosaur_or_place_in_mid_air_stands_where_he_is_put(string another)
    {
        var (ann, bob) = (Enter("Ann", RoomType.TeamPvP), Enter("Bob", RoomType.TeamPvP));
        match.Run(2);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        bob.Do(() => Game.LocalRider!.joyPawn.MoveTo(hers.Position + hers.Object.Forward * 6));
        ann.Do(() => hers.GetAbility<Toss>()!.LevelUp());
        match.Run(3);
        ann.Do(() => hers.UseAbility(hers.GetAbility<Toss>()!, Match.Copy(his, ann)));
        match.RunUntil(() => bob.Do(() => his.Object.Get<Collider>() is { Enabled: false }));
        match.Run(0.3f);

        var place = bob.Do(() =>
        {
            if (another == "side") TeamPvPManager.Instance!.localPlayer!.OnTeamSwitch(Net.LocalPlayer);
            else if (another == "place") PlayerSpawner.instance!.SendPlayerToSpawnPoint();
            else HabitatManager.Instance.GetAllInhabitants()[0].PlayAs();
            return Game.LocalDinoBattleEntity!.Position;
        });
        match.Run(3);
        var (now, ground) = bob.Do(static () => (Game.LocalDinoBattleEntity!.Position, Navigation.Sample(Game.LocalDinoBattleEntity!.Position, out var ground, 8) ? ground : default));
        Assert.InRange(Vector3.Distance(place, now), 0, 1);
        Assert.InRange(now.Y - ground.Y, -1, 1);
    }

    [Fact]
    public void Whoever_lies_beaten_takes_no_target()
    {
        var (ann, bob) = (Enter("Ann", RoomType.TeamPvP), Enter("Bob", RoomType.TeamPvP));
        match.Run(2);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        var copy = Match.Copy(hers, bob);
        var targets = bob.Do(static () => Game.LocalRider!.riderTargettingController);
        bob.Do(() =>
        {
            Game.LocalRider!.joyPawn.MoveTo(copy.Position + new Vector3(8, 0, 0));
            Game.LocalRider.joyPawn.Object.LookAt(copy.Position);
        });
        match.RunUntil(() => bob.Do(() => targets.currentTargettable?.Object == copy.Object));

        bob.Do(() => his.ApplyDamage(copy, 100000));
        match.Run(0.2f);
        int changes = 0;
        bob.Do(() => targets.OnTargetChanged.Add(_ => changes++));
        match.Run(2);
        Assert.Equal((true, false, 0), bob.Do(() => (his.IsDead, his.InCombat, changes)));
    }

    [Fact]
    public void Whoever_chooses_an_enemy_from_the_air_hears_that_he_has_to_land()
    {
        var (ann, bob) = (Enter("Ann", RoomType.TeamPvP, "PteranodonA"), Enter("Bob", RoomType.TeamPvP));
        match.Run(2);
        var enemy = Match.Copy(Match.OwnFighter(bob), ann);
        ann.Do(() => Game.LocalRider!.joyPawn.MoveTo(enemy.Object.Position + new Vector3(40, 0, 0)));
        match.Run(1);
        ann.Do(static () => Input.Set(Key.Shift, true));
        match.RunUntil(() => ann.Do(static () => Game.LocalRider!.joyPawn.currentHeightAboveGround > 5));
        ann.Do(() => LockOnController.Instance!.rayCaster.OnRaycastHit.Raise(new RayHit { Collider = enemy.Object.Get<Collider>()! }));
        Assert.Equal("You have to land first", ann.Told);
    }

    [Fact]
    public void Whoever_was_beaten_by_another_player_hears_music_again()
    {
        var (ann, bob) = (Enter("Ann", RoomType.Survival), Enter("Bob", RoomType.Survival));
        match.Run(5);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        bob.Do(() => his.SetInCombat(true));
        match.Run(3);
        bob.Do(() => his.ApplyDamage(Match.Copy(hers, bob), 100000));
        match.Run(5);
        Assert.Equal(("sad", true), Music());
        match.RunUntil(() => bob.Do(() => !his.IsDead));
        match.Run(10);
        Assert.True(Music() is { IsHeard: true, Piece: not "sad" });

        (string? Piece, bool IsHeard) Music() => bob.Do(static () => (MusicController.Instance!.GetPlayingClipName(), MusicController.Instance.audioSource1.volume > 0.5f));
    }
}
