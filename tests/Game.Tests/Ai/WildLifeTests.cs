namespace PexloGames.Tests;

/// <summary>What happens when a player meets a wild dinosaur on a meadow near his home.</summary>
public sealed class WildLifeTests : IDisposable
{
    static readonly Vector3 meadow = new(-90, 8, -158);

    readonly GameHost game = GameHost.InBase();

    static Rider Rider => Game.LocalRider!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_sneaks_up_from_behind_is_not_noticed_but_who_runs_is_heard()
    {
        var dino = Meet("TriceratopsA", distance: 12, fromBehind: true);
        game.Frames(2);
        game.Do(dino.AI!.Graze); // or it might turn round by itself
        Move(speed: 1.5f, seconds: 3);
        Assert.Equal(DinoAIState.Eating, dino.AI.aiState);

        Move(speed: 10, seconds: 0.5f);
        Assert.Equal(DinoAIState.Alerted, dino.AI.aiState);

        Move(speed: 0, seconds: 8);
        Assert.NotEqual(DinoAIState.Alerted, dino.AI.aiState);
    }

    [Fact]
    public void A_plant_eater_warns_first_fights_who_comes_near_and_goes_home_when_he_is_gone()
    {
        var dino = Meet("TriceratopsA", distance: 15);
        var home = dino.Object.Position;
        game.Run(2.5f);
        Assert.Equal(DinoAIState.MonitorState, dino.AI!.aiState);
        Assert.True(dino.battleEntity!.InCombat);

        game.Do(() => Rider.joyPawn.MoveTo(dino.Object.Position + dino.Object.Forward * 7));
        game.Frames(2);
        Assert.Equal(DinoAIState.Attacking, dino.AI.aiState);
        Assert.True(game.Do(() => Rider.CurrentBattleEntity!.IsBeingTargetted));

        game.Do(() => Rider.joyPawn.MoveTo(home + new Vector3(0, 0, -45)));
        Assert.True(game.Player.RunUntil(() => dino.AI.aiState != DinoAIState.Attacking, 12)); // the camera shows who attacks first
        Assert.False(game.Do(() => Rider.CurrentBattleEntity!.IsBeingTargetted));
        Assert.True(game.Player.RunUntil(() => dino.AI.aiState == DinoAIState.Patrolling, 15));
        Assert.InRange(Vector3.Distance(home, dino.Object.Position), 0, 13);
    }

    [Fact]
    public void Who_is_on_foot_is_warned_and_has_a_moment_to_mount_before_the_first_bite()
    {
        game.Do(() => Keeping.Give("TriceratopsA"));
        var hunter = Meet("VelociraptorA", distance: 6);
        Assert.True(game.Player.RunUntil(() => hunter.AI!.currentAiState is AttackingState { attackingSubState: AttackingSubState }, 20));
        Assert.True(game.Do(() => UIFramework.Instance!.IsShowingInfo));
        game.Run(2.4f);
        Assert.False(game.Do(IsHurt));
        Assert.True(game.Player.RunUntil(IsHurt, 10));

        static bool IsHurt() => Rider.battleEntity.CurrentHealth < Rider.battleEntity.GetMaxHP();
    }

    [Fact]
    public void A_small_hunter_attacks_a_person_but_flees_from_who_rides_a_tyrant()
    {
        var bold = Meet("VelociraptorA", distance: 15);
        game.Run(3);
        Assert.Equal(DinoAIState.Attacking, bold.AI!.aiState);
        game.Do(bold.DestroyDino);

        RideTyrant();
        var timid = Meet("VelociraptorA", distance: 15);
        Assert.True(game.Player.RunUntil(() => timid.AI!.aiState == DinoAIState.Fleeing, 3));
        Assert.True(game.Player.RunUntil(() => Vector3.Distance(Rider.Object.Position, timid.Object.Position) > 25, 8));
    }

    [Theory]
    [InlineData("Trex", 136, 164, 184), InlineData("VelociraptorA", 18, 218, 149), InlineData("BrontosaurusA", -278, -246, 15)]
    public void On_a_slope_too_it_turns_to_the_player_and_begins_to_fight(string species, float x, float z, float degreesToPlayer)
    {
        RideTyrant();
        var wild = game.Do(() =>
        {
            Vector3 place = new(x, 0, z);
            Rider.joyPawn.MoveTo(Stroll.OnGround(place + Vector3.Transform(Vector3.UnitZ * 12, Turn.Yaw(degreesToPlayer))));
            return DinoSpawner.SpawnAIDino(Keeping.Wild(species, level: 3), null, Stroll.OnGround(place), Turn.Yaw(degreesToPlayer + 120),
                worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Run(0.5f);
        game.Do(() => wild.AI!.StartAttacking(Rider, showCutscene: true));
        Assert.True(game.Player.RunUntil(() => wild.AI!.currentAiState is AttackingState { attackingSubState: not TurningSubState }, 8));
    }

    [Theory]
    [InlineData(0.5f)] // while it roars
    [InlineData(4)]
    public void An_attacker_that_is_gone_no_longer_follows_what_the_player_does(float secondsOfFight)
    {
        var hunter = Meet("VelociraptorA", distance: 18);
        game.Frames(2);
        game.Do(() => hunter.AI!.StartAttacking(Rider, showCutscene: false));
        game.Run(secondsOfFight);
        game.Do(() => Objects.Destroy(hunter.Object));
        game.Frames(2);

        RideTyrant();
        Assert.DoesNotContain(game.Log, entry => entry.Text.Contains("VelociraptorA") && entry.Level > LogLevel.Info);
    }

    [Theory]
    [InlineData(DinoAIState.Eating)]
    [InlineData(DinoAIState.Alerted)]
    [InlineData(DinoAIState.MovingToPoint)]
    public void One_that_is_hurt_while_it_grazes_or_listens_or_goes_home_comes_for_the_player(DinoAIState busy)
    {
        var dino = Meet("TriceratopsA", distance: 14, fromBehind: true);
        game.Frames(2);
        game.Do(() =>
        {
            if (busy == DinoAIState.MovingToPoint) dino.AI!.StartMovingToPoint(dino.Object.Position + dino.Object.Forward * 20);
            else dino.AI!.Graze();
        });
        Move(speed: busy == DinoAIState.Alerted ? 10 : 0, seconds: 0.5f);
        Assert.Equal(busy, dino.AI!.aiState);

        game.Do(() => dino.battleEntity!.ApplyDamage(Rider.battleEntity, 10));
        game.Frames(2);
        Assert.Equal(DinoAIState.Attacking, dino.AI.aiState);
        Assert.True(game.Player.RunUntil(() => Vector3.Distance(Rider.Object.Position, dino.Object.Position) < 7, 10));
        Assert.Equal(ThreatOverlay.States.Default, dino.AI.threatOverlay!.state); // its bar says enough
    }

    [Fact]
    public void Who_is_attacked_on_foot_is_warned_once_in_a_while_and_not_of_one_that_he_is_to_tame()
    {
        game.Do(static () => Keeping.Give("TriceratopsA").SetIsSaddled(true));
        var pack = Enumerable.Range(0, 3).Select(i => Meet("VelociraptorA", distance: 16 + i)).ToArray();
        pack[0].IsTameQuestDino = true;
        game.Frames(2);
        Assert.Equal([false, true, false], pack.Select(hunter => game.Do(() =>
        {
            Tell.Nothing();
            hunter.AI!.StartAttacking(Rider, showCutscene: false);
            return game.Told.Contains("On foot");
        })));
    }

    [Fact]
    public void In_a_pack_nobody_waits_idly_behind_those_who_bite()
    {
        Ride("VelociraptorA");
        var pack = Enumerable.Range(0, 5).Select(i => Meet("VelociraptorB", distance: 12 + i)).ToArray();
        game.Frames(2);
        game.Do(() =>
        {
            Rider.CurrentBattleEntity.LeastHealthShare = 0.5f;
            foreach (var hunter in pack) hunter.AI!.StartAttacking(Rider, showCutscene: false);
        });
        game.Run(6);
        var stood = pack.Select(static hunter => (hunter.Object.Position, Seconds: 0f)).ToArray();
        float longest = 0;
        for (int step = 0; step < 40; step++)
        {
            game.Run(0.5f);
            for (int i = 0; i < pack.Length; i++)
            {
                var place = pack[i].Object.Position;
                var fighter = pack[i].battleEntity!;
                bool acts = fighter.IsProcessingAbility || fighter.HasBuff(Buff.Hit) || Vector3.Distance(place, stood[i].Position) > 0.5f;
                stood[i] = acts ? (place, 0) : (stood[i].Position, stood[i].Seconds + 0.5f);
                longest = MathF.Max(longest, stood[i].Seconds);
            }
        }
        Assert.All(pack, static hunter => Assert.Equal(DinoAIState.Attacking, hunter.AI!.aiState));
        Assert.InRange(longest, 0, 3);
    }

    [Fact]
    public void One_that_has_lost_heart_finds_it_again_also_behind_a_page()
    {
        var dino = Meet("TriceratopsA", distance: 15);
        game.Frames(2);
        game.Do(dino.AI!.LoseHeart);
        game.Run(1);
        game.Do(() => dino.Object.ActiveSelf = false);
        game.Run(3);
        game.Do(() => dino.Object.ActiveSelf = true);
        game.Frames(2);
        Assert.Equal((true, false), (dino.AI.HasLostHeart, dino.AI.CanAttack));
        game.Run(42);
        Assert.Equal((false, true), (dino.AI.HasLostHeart, dino.AI.CanAttack));
    }

    [Fact]
    public void One_that_got_away_from_a_tamer_sees_again()
    {
        var dino = Meet("TriceratopsA", distance: 15);
        game.Frames(2);
        game.Do(dino.AI!.StartTamedDinoBehaviour);
        game.Frames(2);
        game.Do(dino.AI.StartWildDinoBehaviour);
        game.Do(() => Rider.joyPawn.MoveTo(dino.Object.Position + dino.Object.Forward * 15));
        game.Do(dino.AI.Graze);
        Assert.True(game.Player.RunUntil(() => dino.AI.aiState == DinoAIState.MonitorState, 3));
    }

    [Fact]
    public void Who_walks_away_from_one_that_he_was_taming_can_come_from_behind_again()
    {
        var dino = Meet("TriceratopsA", distance: 3.2f, fromBehind: true);
        game.Frames(2);
        Assert.NotNull(dino.AI!.collidedTarget);
        game.Do(dino.DisableDinoAI);
        game.Do(() => Rider.joyPawn.MoveTo(dino.Object.Position - dino.Object.Forward * 14));
        game.Frames(2);
        game.Do(dino.AI.StartWildDinoBehaviour);
        Assert.Null(dino.AI.NoticedTarget);
    }

    [Fact]
    public void Who_touches_it_and_charges_away_can_come_from_behind_again()
    {
        Ride("TriceratopsA");
        var dino = Meet("TriceratopsA", distance: 3.2f, fromBehind: true);
        game.Frames(2);
        Assert.NotNull(dino.AI!.collidedTarget);
        game.Do(() =>
        {
            var mount = Rider.CurrentBattleEntity;
            mount.UseAbility(mount.GetAbility<Charge>()!, mount);
        });
        game.Frames(2);
        game.Do(() => Rider.joyPawn.MoveTo(dino.Object.Position - dino.Object.Forward * 14));
        game.Frames(2);
        Assert.Null(dino.AI.NoticedTarget);
    }

    [Fact]
    public void Walking_resting_and_grazing_herds_allocate_nothing()
    {
        game.Do(() => Rider.joyPawn.MoveTo(meadow));
        game.Run(20);
        Assert.InRange(game.Allocates(() => AdvanceMinds()), 0, 0);

        static void AdvanceMinds()
        {
            foreach (var mind in Objects.All<DinoAI>()) mind.currentAiState?.StateUpdate();
        }
    }

    /// <summary>The player stands before it, or behind it, and it has looked at nobody yet.</summary>
    Dino Meet(string kind, float distance, bool fromBehind = false)
    {
        var dino = game.Do(() =>
        {
            var blueprint = Keeping.Wild(kind, level: 3);
            return DinoSpawner.SpawnAIDino(blueprint, null, meadow, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
        });
        game.Do(() => Rider.joyPawn.MoveTo(meadow + new Vector3(0, 0, fromBehind ? -distance : distance)));
        return dino;
    }

    void RideTyrant() => Ride("Trex");

    void Ride(string kind)
    {
        game.Do(() => Keeping.Saddle(kind, level: 5));
        game.Run(1);
    }

    /// <summary>On the spot, as far as ears can tell.</summary>
    void Move(float speed, float seconds)
    {
        game.Do(() => Rider.movingSoundMaker.Initialize(new Walker(speed)));
        game.Run(seconds);
    }

    sealed record Walker(float Speed) : IMovingSoundMakerInput;
}
