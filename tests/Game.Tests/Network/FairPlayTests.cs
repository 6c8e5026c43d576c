using PexloGames.Abilities;

namespace PexloGames.Tests;

/// <summary>Bob plays with a changed game, or on a bad line: only one of them is to notice.</summary>
public sealed class FairPlayTests : IDisposable
{
    readonly Match match = new(withHerds: true);

    public void Dispose() => match.Dispose();

    (GameHost Ann, GameHost Bob) Meet(RoomType roomType)
    {
        var (ann, bob) = (match.NewPlayer("Ann"), match.NewPlayer("Bob"));
        if (roomType != RoomType.Normal)
        {
            match.Travel(ann, roomType);
            match.Travel(bob, roomType);
        }
        match.Run(2);
        return (ann, bob);
    }

    static void Stand(GameHost game, GameHost beside, float away) =>
        game.Do(() => Game.LocalRider!.joyPawn.MoveTo(beside.Do(() => Match.OwnFighter(beside).Position) + new Vector3(away, 0, 0)));

    /// <summary>As if he had pressed the button, whatever his own game thinks of it.</summary>
    static void Strike(GameHost game, BattleEntity target, bool isHeavy = false) =>
        game.Do(() => Match.OwnFighter(game).NetView!.Call(nameof(BattleEntity.AttackAbilityCastRPC), To.Others,
            new BasicAttackPacket(target.NetView!.ViewId, BasicAttack.tailWhip, 0, isHeavy).Pack()));

    [Fact]
    public void In_the_village_nobody_is_hurt_whatever_another_game_says()
    {
        var (ann, bob) = Meet(RoomType.Normal);
        var hers = Match.OwnFighter(ann);
        float before = hers.GetHP();
        bob.Do(() =>
        {
            var dino = Game.CurrentMountedDino!;
            var rider = Game.LocalRider!;
            dino.dinoBlueprint!.LevelUp(29);
            rider.netView!.Call(nameof(PvPPlayer.SendPlayerDataRPC), To.Others, dino.netView!.ViewId, PvPPlayer.PackDinoData(dino, false));
            NetInstantiateManager.instance!.netView!.Call(nameof(NetInstantiateManager.NetworkInstantiateRPC), To.Others, "matches/Meat", Vector3.Zero,
                Quaternion.Identity, new[] { Net.LocalPlayer.Number * 4096 + 99 }, Net.LocalPlayer.Number);
        });
        for (int blow = 0; blow < 3; blow++)
        {
            Strike(bob, hers);
            match.Run(2);
        }
        Assert.Equal((before, true), (hers.GetHP(), ann.Do(() => Game.LocalRider!.MountedDino is not null)));
        Assert.Empty(ann.Do(() => Objects.All<Pickup>().ToArray()));
    }

    /// <summary>Neither all at once, nor one after the other: each costs the others time.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Nobody_brings_a_herd(bool takesThemAway)
    {
        var (ann, bob) = Meet(RoomType.Normal);
        int first = bob.Do(() => Net.LocalPlayer.Number * 4096 + 1000);
        bob.Do(() =>
        {
            var manager = NetInstantiateManager.instance!.netView!;
            for (int i = 0; i < 100; i++)
            {
                manager.Call(nameof(NetInstantiateManager.NetworkInstantiateRPC), To.Others, Game.CurrentMountedDino!.dinoBlueprint!.PrefabName, Vector3.Zero,
                    Quaternion.Identity, new[] { first + i }, Net.LocalPlayer.Number);
                if (takesThemAway && i < 99) manager.Call(nameof(NetInstantiateManager.DestroyRPC), To.Others, first + i);
            }
        });
        match.Run(2);
        Assert.InRange(ann.Do(() => Enumerable.Range(first, 100).Count(id => NetView.Find(id) is not null)), 0, 6);
        Assert.True(ann.Do(() => NetView.Find(first + 99) is null));
        Assert.Contains(ann.Log, static entry => entry.Text.StartsWith("Dropped NetworkInstantiateRPC from Bob"));
    }

    [Fact]
    public void In_a_match_one_strikes_from_nearby_with_what_one_has_learnt_and_not_without_end()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        float Lost(Action strikes)
        {
            ann.Do(() => hers.Heal(100000));
            match.Run(12);
            float before = hers.GetHP();
            strikes();
            match.Run(4);
            return before - hers.GetHP();
        }

        Stand(bob, ann, 300);
        Assert.Equal(0, Lost(() => Strike(bob, hers)), 50f); // hunger takes a little
        Stand(bob, ann, 8);
        float blow = Lost(() => Strike(bob, hers));
        Assert.InRange(blow, 60, 600);
        Assert.InRange(Lost(() =>
        {
            for (int i = 0; i < 60; i++)
            {
                Strike(bob, hers, isHeavy: true);
                match.Run(0.1f);
            }
        }), 0, 16 * blow);

        bob.Do(() =>
        {
            foreach (var ability in his.AllAbilities()) ability.BaseLevel = 20;
        });
        match.Run(1);
        var copy = Match.Copy(his, ann);
        Assert.All(ann.Do(() => copy.AllAbilities().Select(ability => ability.BaseLevel).ToArray()), level => Assert.Equal(1, level));

        bob.Do(static () =>
        {
            for (int i = 0; i < 100; i++) Game.LocalRider!.netView!.Call(nameof(PvPPlayer.ApplyHealingRPC), To.Others, 1);
        });
        match.Run(0.2f);
        Assert.InRange(ann.Do(static () => ParticleManager.Instance!.Object.Children.Count), 1, 20);
    }

    /// <summary>What he did before all that comes in one moment, and after it.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_blow_from_an_earlier_life_or_from_before_a_change_of_sides_is_no_offence_and_hurts_nobody(bool changesSides)
    {
        var (ann, bob) = Meet(RoomType.TeamPvP);
        match.Travel(match.NewPlayer("Cid"), RoomType.TeamPvP); // or she could not change
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => TeamPvPManager.Instance!.MatchState == TeamMatchStateMachine.MatchStates.MatchIsRunning)));
        var hers = Match.OwnFighter(ann);
        Stand(bob, ann, 8);
        match.Run(5);
        bob.Line.IsPulled = true;
        bob.Do(() => Match.OwnFighter(bob).UseBasicAttack(Match.Copy(hers, bob)));
        match.Run(3);
        ann.Do(() =>
        {
            if (changesSides) TeamPvPManager.Instance!.OnTeamSwapButtonPressed();
            else Game.LocalRider!.pvpPlayer.Revive();
        });
        bob.Line.IsPulled = false;
        match.Run(3);
        Assert.Equal(hers.GetMaxHP(), hers.GetHP());
        Assert.DoesNotContain(ann.Log, static entry => entry.Text.StartsWith("Dropped"));
    }

    [Fact]
    public void In_a_team_match_nobody_is_hurt_by_his_own_side()
    {
        var (ann, bob) = Meet(RoomType.TeamPvP);
        var cid = match.NewPlayer("Cid");
        match.Travel(cid, RoomType.TeamPvP);
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => TeamPvPManager.Instance!.MatchState == TeamMatchStateMachine.MatchStates.MatchIsRunning)));
        match.Run(3);
        var victim = match.Players.Single(game => match.Players.Count(other => TeamOf(other) == TeamOf(game)) == 2 && game != cid);
        foreach (var striker in match.Players.Where(game => game != victim))
        {
            var his = Match.OwnFighter(victim);
            victim.Do(() => his.Heal(100000));
            Stand(striker, victim, 8);
            match.Run(2);
            Strike(striker, his);
            match.Run(2);
            Assert.Equal(TeamOf(striker) == TeamOf(victim), victim.Do(() => his.GetHP() == his.GetMaxHP()));
        }

        static TeamNumber TeamOf(GameHost game) => game.Do(static () => TeamPvPManager.Instance!.localPlayersTeam);
    }

    [Fact]
    public void All_see_a_whole_chain_of_blocks_and_no_more()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var his = Match.OwnFighter(bob);
        var copy = Match.Copy(his, ann);
        var block = bob.Do(() => his.GetAbility<Block>()!);
        int[] counts = [.. Enumerable.Range(0, 3).Select(_ =>
        {
            bob.Do(() => his.UseAbility(block, his));
            match.Run(0.5f);
            int count = ann.Do(() => copy.AsBlockable.GetBlockCount());
            match.Run(1.2f);
            return count;
        })];
        Assert.Equal([1, 2, 3], counts);
        Assert.DoesNotContain(ann.Log, entry => entry.Text.StartsWith("Dropped"));

        bob.Do(() => his.NetView!.Call(nameof(BattleEntity.AbilityCastRPC), To.Others, new AbilityPacket(his.NetView!.ViewId, his.ToSpellID(block), true).Pack()));
        match.Run(0.5f);
        Assert.Equal(0, ann.Do(() => copy.AsBlockable.GetBlockCount()));
        Assert.Contains(ann.Log, entry => entry.Text.StartsWith("Dropped AbilityCastRPC from Bob: nobody strikes so fast"));
    }

    [Fact]
    public void Who_comes_while_a_chain_of_blocks_ends_counts_the_next_one_right()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var his = Match.OwnFighter(bob);
        var block = bob.Do(() => his.GetAbility<Block>()!);
        for (int i = 0; i < 4; i++)
        {
            match.RunUntil(() => bob.Do(() => his.CanUseAbility(block)));
            bob.Do(() => his.UseAbility(block, his));
            match.Run(0.5f);
            if (i != 2) continue;

            ann.Do(() => Match.Copy(his, ann).StopCasting()); // as if she had not been there
            bob.Do(() => Game.LocalRider!.pvpPlayer.SendPlayerData(Game.CurrentMountedDino!, Net.Players.Single(static player => player.Name == "Ann")));
        }
        match.Run(2);
        Assert.Equal((1, 1), (his.AsBlockable.GetBlockCount(), Match.Copy(his, ann).AsBlockable.GetBlockCount()));
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Blocks_that_follow_on_each_other_all_count_however_unsteady_the_line(bool breaksThemOff)
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var his = Match.OwnFighter(bob);
        var copy = Match.Copy(his, ann);
        var block = bob.Do(() => his.GetAbility<Block>()!);
        List<(int, int)> counts = [];
        for (int i = 0; i < 7; i++)
        {
            bob.Line.Delay = i % 2 == 0 ? 0.2 : 0.02;
            match.RunUntil(() => bob.Do(() => his.CanUseAbility(block)));
            bob.Do(() => his.UseAbility(block, his));
            match.Run(0.4f);
            counts.Add((his.AsBlockable.GetBlockCount(), copy.AsBlockable.GetBlockCount()));
            if (breaksThemOff) bob.Do(his.StopCasting);
        }
        Assert.Equal([(1, 1), (2, 2), (3, 3), (1, 1), (2, 2), (3, 3), (1, 1)], counts);
        Assert.DoesNotContain(ann.Log, static entry => entry.Text.StartsWith("Dropped"));
    }

    /// <param name="attacks">While he still has all his stamina: what he blocks then is not lost, as he may spend some before they land.</param>
    [Theory]
    [InlineData(0, 2), InlineData(3, 3)]
    public void Whoever_is_attacked_may_block_and_strike_hard_again(int attacks, int hardBlows)
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        Stand(bob, ann, 8);
        match.Run(2);
        int StrikeHard()
        {
            Strike(bob, hers, isHeavy: true);
            match.Run(2);
            return ann.Log.Count(static entry => entry.Text.EndsWith("nobody has so much stamina"));
        }
        void Attack(int times)
        {
            for (; times > 0; times--)
            {
                ann.Do(() => hers.UseBasicAttack(Match.Copy(his, ann)));
                match.Run(2);
            }
        }
        Attack(attacks);
        for (; hardBlows > 0; hardBlows--) Assert.Equal(0, StrikeHard());
        Assert.Equal(1, StrikeHard());

        Attack(3);
        Assert.Equal((1, 2), (StrikeHard(), StrikeHard()));
    }

    /// <summary>All his news arrive at once, and nobody builds his dinosaur for him any more.</summary>
    [Theory]
    [InlineData(false), InlineData(true)]
    public void Who_gets_off_or_on_and_leaves_while_a_line_stands_still_is_no_offender(bool getsOn)
    {
        var bob = match.NewPlayer("Bob", kind: 5);
        if (getsOn) GetOff();
        match.Run(3);
        var ann = match.NewPlayer("Ann");
        ann.Line.IsPulled = true;
        match.Run(1);
        if (getsOn) bob.Do(static () => Game.LocalRider!.mountingController.Mount(Game.LocalRider.mountingController.lastMountedDino!));
        else GetOff();
        match.Run(1);
        match.Leave(bob);
        match.Run(1);
        ann.Line.IsPulled = false;
        match.RunUntil(() => ann.Do(static () => Net.Players.Count == 1));
        match.Run(1);
        Assert.DoesNotContain(ann.Log, static entry => entry.Text.StartsWith("Dropped"));

        void GetOff() => bob.Do(static () => Game.LocalRider!.mountingController.Dismount());
    }

    /// <summary>All that he did meanwhile comes in one moment.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_rides_up_while_a_line_stands_still_bites_and_eats(bool isHisLine)
    {
        const float away = 70, seconds = 5;

        var (ann, bob) = Meet(RoomType.Survival);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        var line = (isHisLine ? bob : ann).Line;
        void RideTo(Vector3 goal, Action deed)
        {
            var pawn = bob.Do(static () => Game.LocalRider!.joyPawn);
            bob.Do(static () => PlayerSpawner.instance!.EnableNavMeshAgent(false));
            for (float left = 1; left >= 0; left -= Time.FrameSeconds / seconds)
            {
                line.IsPulled = left < 1;
                bob.Do(() => pawn.Object.Position = goal + new Vector3(away * left, 0, 0));
                match.Run(left < 1 ? Time.FrameSeconds : 1);
            }
            deed();
            match.Run(0.2f);
            line.IsPulled = false;
            match.Run(2);
        }

        float before = hers.GetHP();
        RideTo(hers.Position + new Vector3(6, 0, 0), () => bob.Do(() => his.UseBasicAttack(Match.Copy(hers, bob))));
        Assert.InRange(before - hers.GetHP(), 60, 600);

        int CountFood(GameHost game) => game.Do(static () => Objects.All<Pickup>().Count());
        int food = CountFood(ann);
        RideTo(ann.Do(() => Objects.All<Pickup>().MaxBy(one => Vector3.Distance(one.Object.Position, hers.Position))!.Object.Position), static () => { });
        Assert.Equal((food - 1, food - 1), (CountFood(ann), CountFood(bob)));
        Assert.DoesNotContain(ann.Log, static entry => entry.Text.StartsWith("Dropped"));
    }

    /// <summary>So much waits on his line that his places are left out.</summary>
    [Fact]
    public void Who_begins_anew_elsewhere_while_his_line_stands_still_bites_there()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var hers = Match.OwnFighter(ann);
        ann.Do(static () => Game.LocalRider!.joyPawn.MoveTo(Objects.All<PlayerSpawnPoint>().First().Object.Position));
        Stand(bob, ann, 250);
        match.Run(4);
        float before = hers.GetHP();
        bob.Line.IsPulled = true;
        bob.Do(static () =>
        {
            for (int i = 0; i < 900; i++) Game.LocalRider!.netView!.Call(nameof(PvPPlayer.ApplyMakeVisibleOnLoadingScreenFinished), To.Others);
            Game.LocalRider!.pvpPlayer.Revive();
        });
        Stand(bob, ann, 6);
        match.Run(3);
        bob.Do(() => Match.OwnFighter(bob).UseBasicAttack(Match.Copy(hers, bob)));
        match.Run(0.2f);
        bob.Line.IsPulled = false;
        match.Run(3);
        Assert.InRange(before - hers.GetHP(), 60, 600);
    }

    [Fact]
    public void What_a_dinosaur_has_just_learnt_it_may_use_at_once()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var his = Match.OwnFighter(bob);
        Stand(bob, ann, 8);
        match.Run(2);
        bob.Do(() =>
        {
            Game.CurrentMountedDino!.dinoBlueprint!.LevelUp(7);
            his.Talents[0].LevelUp();
        });
        match.Run(0.1f);
        bob.Do(() =>
        {
            his.Spells[0].LevelUp();
            his.UseAbility(his.Spells[0], Match.Copy(Match.OwnFighter(ann), bob));
        });
        match.Run(0.3f);
        Assert.NotNull(ann.Do(() => Match.Copy(his, ann).CurrentSpell));
    }

    [Fact]
    public void Who_has_just_come_back_begins_the_next_match_with_fresh_spells()
    {
        var (ann, bob) = Meet(RoomType.TeamPvP);
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => TeamPvPManager.Instance!.MatchState == TeamMatchStateMachine.MatchStates.MatchIsRunning)));
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        bob.Do(() =>
        {
            Game.CurrentMountedDino!.dinoBlueprint!.LevelUp(7);
            his.Spells[0].LevelUp();
        });
        Stand(bob, ann, 8);
        match.Run(12);
        for (int life = 0; life < 3; life++)
        {
            bob.Do(() => his.UseAbility(his.Spells[0], Match.Copy(hers, bob)));
            match.Run(1);
            bob.Do(() => Game.LocalRider!.pvpPlayer.Revive());
        }
        match.Run(1);
        Assert.DoesNotContain(ann.Log, static entry => entry.Text.StartsWith("Dropped"));
    }

    [Fact]
    public void A_blow_at_somebody_whose_data_has_not_come_is_no_error_and_the_last_spark_of_life_counts()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var his = Match.OwnFighter(bob);
        int unknown = bob.Do(() => NetInstantiateManager.instance!.NetworkInstantiateObject(his.Dino!.characterData.prefab.Path, his.Position, Quaternion.Identity)
            .Get<NetView>()!.ViewId);
        match.Run(0.5f);
        Assert.False(ann.Do(() => NetView.Find(unknown)!.Object.Get<BattleEntity>()!.IsInitialised));
        bob.Do(() => his.NetView!.Call(nameof(BattleEntity.AttackAbilityCastRPC), To.Others, new BasicAttackPacket(unknown, BasicAttack.tailWhip, 0, false).Pack()));
        match.Run(2);

        bob.Do(() => his.SetHP(0.4f));
        match.Run(0.2f);
        var copy = Match.Copy(his, ann);
        Assert.Equal((1, false), ann.Do(() => (copy.GetHP(), copy.IsDead)));
    }

    [Fact]
    public void Nobody_dies_again_and_again_to_feed_a_friend()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var his = Match.OwnFighter(bob);
        var hers = Match.Copy(Match.OwnFighter(ann), bob);
        int Food() => ann.Do(() => SupplyContainer.Instance.Meat.Amount);
        void Die()
        {
            bob.Do(() => his.ApplyDamage(hers, 100000));
            match.Run(0.3f);
            bob.Do(() => his.Revive(his.GetMaxHP()));
            match.Run(0.3f);
        }

        int before = Food();
        Die();
        int paid = Food() - before;
        for (int i = 0; i < 4; i++) Die();
        Assert.Equal((true, before + paid), (paid > 0, Food()));
    }

    /// <summary>Everything that he sends names a time that has long passed, and he is heard all the while.</summary>
    [Fact]
    public void Who_lies_about_the_time_strikes_no_faster()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var hers = Match.OwnFighter(ann);
        Stand(bob, ann, 6);
        match.Run(3);
        float before = hers.GetHP();
        var (number, view) = bob.Do(() => (Net.LocalPlayer.Number, Match.OwnFighter(bob).NetView!.ViewId));
        ann.Do(() =>
        {
            byte[] blow = new BasicAttackPacket(hers.NetView!.ViewId, BasicAttack.tailWhip, 0, false).Pack();
            for (double ago = Net.SecondsOfPatience; ago > 0; ago--)
                Net.Session.Called(new Rooms.RemoteCall(Net.FindPlayer(number)!, view, nameof(BattleEntity.AttackAbilityCastRPC), [blow], Net.ServiceTime - ago));
        });
        match.Run(2);
        Assert.InRange(before - hers.GetHP(), 1, 3 * 220);
    }

    [Fact]
    public void On_a_bad_line_every_honest_blow_counts()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        Stand(bob, ann, 6);
        match.Run(3);
        var place = hers.Position;
        List<float> lost = [];
        for (int stall = 0; stall < 3; stall++)
        {
            bob.Line.Delay = 4; // everything of these seconds arrives at once
            for (int blow = 0; blow < 3; blow++)
            {
                bob.Do(() => his.UseBasicAttack(Match.Copy(hers, bob)));
                match.Run(1.5f);
            }
            ann.Do(() => Game.LocalRider!.joyPawn.MoveTo(place + new Vector3(0, 0, 60))); // she was there when he struck
            float before = hers.GetHP();
            bob.Line.Delay = 0.1;
            match.Run(6);
            lost.Add(before - hers.GetHP());
            ann.Do(() => Game.LocalRider!.joyPawn.MoveTo(place));
            match.Run(3);
        }
        Assert.All(lost, static health => Assert.InRange(health, 3 * 170, 3 * 220)); // a bite costs 175, a blow with the tail 205
        Assert.DoesNotContain(ann.Log, entry => entry.Text.StartsWith("Dropped"));
    }

    /// <summary>Between the two she hears what he did before his own line stood still, and nothing else.</summary>
    [Fact]
    public void Nobody_offends_because_two_lines_stand_still_one_after_the_other()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        ann.Do(static () => PlayerAge.IsOver13 = true);
        match.Run(3);
        ann.Line.IsPulled = true;
        match.Run(1);
        bob.Line.IsPulled = true;
        bob.Do(static () =>
        {
            for (int line = 0; line < 2 * FairPlay.LinesAtOnce; line++) Chat.Instance!.SendChatMessage("Hello");
        });
        match.Run(3);
        ann.Line.IsPulled = false;
        match.Run(2.5f);
        bob.Line.IsPulled = false;
        match.Run(6);
        Assert.Equal(2 * FairPlay.LinesAtOnce, ann.Do(static () => Chat.Instance!.GetChatMessages().Count(static line => line.Text.EndsWith("Hello"))));
    }

    [Theory]
    [InlineData(1.5f, true), InlineData(0.2f, false)]
    public void On_a_bad_line_the_last_blow_before_a_death_counts_if_it_had_landed(float secondsToLive, bool hits)
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        Stand(bob, ann, 6);
        match.Run(3);
        float before = hers.GetHP();
        bob.Line.IsPulled = true;
        bob.Do(() => his.UseBasicAttack(Match.Copy(hers, bob)));
        match.Run(secondsToLive);
        bob.Do(() => his.ApplyDamage(his, 100000));
        match.Run(2);
        bob.Line.IsPulled = false;
        match.Run(2);
        Assert.Equal(hits, hers.GetHP() < before);
    }

    /// <summary>It comes together with a block that followed seconds later, and would break it off.</summary>
    [Theory]
    [InlineData(CharacterDataList.DinosaurIDs.TriceratopsA, nameof(Toss), 330), InlineData(CharacterDataList.DinosaurIDs.PteranodonA, nameof(FlameBreath), 675)]
    [InlineData(CharacterDataList.DinosaurIDs.Trex, nameof(Ravage), 675)]
    public void On_a_bad_line_every_spell_hits_once(CharacterDataList.DinosaurIDs kind, string name, int damage)
    {
        var (ann, bob) = (match.NewPlayer("Ann"), match.NewPlayer("Bob", (int)kind));
        match.Travel(ann, RoomType.Survival);
        match.Travel(bob, RoomType.Survival);
        match.Run(1);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        var spell = his.Spells.Single(one => one.GetType().Name == name);
        bob.Do(() =>
        {
            Game.CurrentMountedDino!.dinoBlueprint!.LevelUp(28);
            spell.LevelUp();
            Game.LocalRider!.joyPawn.MoveTo(hers.Position + new Vector3(0, 0, -6));
            Game.LocalRider.joyPawn.Object.Rotation = Quaternion.Identity;
        });
        match.Run(3);
        float before = hers.GetHP();
        bob.Line.IsPulled = true;
        bob.Do(() => his.UseAbility(spell, Match.Copy(hers, bob)));
        match.Run(5.5f);
        bob.Do(() => his.UseAbility(his.GetAbility<Block>()!, his));
        match.Run(0.1f);
        bob.Line.IsPulled = false;
        match.Run(3);
        Assert.Equal(damage, before - hers.GetHP());
    }

    [Fact]
    public void What_a_dinosaur_learns_in_a_match_is_known_at_once_and_a_dead_one_lies_there_for_newcomers_too()
    {
        var (ann, bob) = Meet(RoomType.Survival);
        var his = Match.OwnFighter(bob);
        bob.Do(() =>
        {
            Game.CurrentMountedDino!.dinoBlueprint!.LevelUp(7);
            his.Talents[0].LevelUp();
        });
        match.Run(1);
        var copy = Match.Copy(his, ann);
        Assert.Equal((his.GetMaxHP(), 8, 1), ann.Do(() => (copy.GetMaxHP(), copy.Level, copy.Talents[0].Level)));
        bob.Do(static () =>
        {
            ((PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!).Evolve(1);
            Net.PlayerName = "Bobby";
        });
        match.Run(1);
        Assert.Equal(["Bobby", "Bobby"], new[] { copy, his }.Select(static fighter => fighter.Overlay.characterNameLabel.text));
        Assert.Contains(ann.Do(() => copy.Dino!.dinoMeshRenderer!.OwnMaterials), static material => material.shader == "Outline");

        var cid = match.NewPlayer("Cid");
        match.Travel(cid, RoomType.Survival);
        bob.Do(() => his.ApplyDamage(Match.Copy(Match.OwnFighter(ann), bob), 100000));
        match.Run(0.5f);
        bob.Do(() => Game.LocalRider!.pvpPlayer.SendPlayerData(Game.CurrentMountedDino!, Net.Players.Single(player => player.Name == "Cid")));
        match.Run(0.5f);
        var seenByCid = Match.Copy(his, cid);
        Assert.Equal((0, true), cid.Do(() => (seenByCid.GetHP(), seenByCid.IsDead)));
        match.RunUntil(() => bob.Do(() => !his.IsDead));
        match.Run(1);
        Assert.Equal((his.GetMaxHP(), false), cid.Do(() => (seenByCid.GetHP(), seenByCid.IsDead)));
    }

    [Fact]
    public void Two_who_change_teams_at_once_do_not_leave_one_side_empty()
    {
        foreach (string name in new[] { "Ann", "Bob", "Cid" }) match.Travel(match.NewPlayer(name), RoomType.TeamPvP);
        static TeamPvPManager Manager(GameHost game) => game.Do(() => TeamPvPManager.Instance!);
        match.RunUntil(() => match.Players.All(game => Manager(game).MatchState == TeamMatchStateMachine.MatchStates.MatchIsRunning));
        match.Run(1);

        var larger = match.Players.GroupBy(game => Manager(game).localPlayersTeam).Single(side => side.Count() == 2).ToArray();
        foreach (var game in larger) game.Do(Manager(game).OnTeamSwapButtonPressed);
        match.Run(1);
        var teams = match.Players.Select(game => Manager(game).localPlayersTeam).ToArray();
        Assert.Equal(2, teams.Distinct().Count());
        Assert.NotEqual(Manager(larger[0]).localPlayersTeam, Manager(larger[1]).localPlayersTeam);
        Assert.All(match.Players, game => Assert.Equal(teams, game.Do(() => Net.Players.Select(player => player.GetTeam()).ToArray())));
    }
}
