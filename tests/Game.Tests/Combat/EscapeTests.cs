namespace PexloGames.Tests;

/// <summary>A player among three raptors, on one of which he has locked.</summary>
public sealed class EscapeTests : IDisposable
{
    static readonly Vector3 meadow = new(-90, 8, -158);

    readonly GameHost game = GameHost.InBase();
    Dino[] pack = [];

    static Rider Rider => Game.LocalRider!;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("TriceratopsA", 0)]
    [InlineData("TriceratopsA", 1.5f)] // he believes that he has turned round, but has only gone round the enemy
    [InlineData("BrontosaurusA", 0)]
    public void Who_rides_on_gets_away_and_is_not_chased_for_long(string mount, float secondsOfTurning)
    {
        Fight(mount);
        if (secondsOfTurning > 0) game.Player.Hold(Key.D, secondsOfTurning);
        var start = game.Do(() => Rider.Object.Position);

        game.Do(() =>
        {
            foreach (var hunter in pack) hunter.battleEntity!.SetHP(hunter.battleEntity.GetMaxHP() / 2);
            Input.Set(Key.W, true);
        });
        Assert.True(game.Player.RunUntil(() => !Rider.lockedOn, 1.5f));
        Assert.True(game.Player.RunUntil(() => Distance(start) > 10, 8)); // he may have to push his way between them
        Assert.True(game.Player.RunUntil(() => pack.All(static hunter => hunter.AI!.aiState != DinoAIState.Attacking), 10));
        game.Run(4);
        Assert.DoesNotContain(pack, static hunter => hunter.AI!.aiState == DinoAIState.Attacking);
        Assert.All(pack, hunter => Assert.Equal(hunter.battleEntity!.GetMaxHP(), game.Do(() => hunter.battleEntity.GetHP()))); // they have won, and rest
    }

    [Fact]
    public void Who_is_on_foot_has_a_moment_before_the_first_blow()
    {
        var hunter = game.Do(static () => DinoSpawner.SpawnAIDino(Keeping.Wild("VelociraptorB", level: 3), null, Rider.Object.Position + Rider.Object.Forward * 4,
            Turn.Yaw(180) * Rider.Object.Rotation, worldPositionStays: true, isOwnedByPlayer: false));
        game.Frames(2);
        double begin = game.Do(() =>
        {
            hunter.AI!.StartAttacking(Rider, showCutscene: false);
            return Time.SinceStart;
        });
        Assert.True(game.Player.RunUntil(() => hunter.battleEntity!.IsProcessingAbility, 8));
        double waited = game.Do(static () => Time.SinceStart) - begin;
        Assert.InRange(waited, 2.5, 6);
    }

    [Fact]
    public void Who_circles_his_enemy_keeps_facing_him()
    {
        Fight("TriceratopsA");
        foreach (var side in new[] { Key.D, Key.A, Key.D }) game.Player.Hold(side, 3);
        Assert.True(game.Do(() => Rider.lockedOn));
    }

    [Fact]
    public void Who_turns_the_view_and_rides_on_is_free_at_once()
    {
        Fight("TriceratopsA");
        game.Do(() => Input.Set(Key.W, true));
        game.Player.Drag(new(250, 420), new(450, 420), seconds: 0.5f);
        Assert.False(game.Do(() => Rider.lockedOn));
    }

    [Theory]
    [InlineData(2, "Heal it with")]
    [InlineData(0, "Too strong for you?")]
    public void Who_is_losing_hears_once_how_to_get_away_and_of_the_medicine_he_has(int medkits, string told)
    {
        Fight("TriceratopsA");
        Assert.False(IsTold());
        game.Do(() =>
        {
            foreach (var medicine in DinoHealer.Medicines) medicine.Amount = medkits;
            Rider.CurrentBattleEntity.LeastHealthShare = 0;
        });
        for (int i = 0; i < 2; i++)
        {
            game.Do(() => Rider.CurrentBattleEntity.SetHP(Rider.CurrentBattleEntity.GetMaxHP() * 0.4f));
            game.Run(0.2f);
            Assert.Equal(i == 0, game.Do(() => game.Told.Contains(told)));
            Assert.True(game.Player.RunUntil(() => !UIFramework.Instance!.IsShowingInfo, 8));
        }
    }

    [Fact]
    public void Who_stands_still_in_a_charge_hears_that_he_must_ride()
    {
        Fight("TriceratopsA");
        game.Do(() =>
        {
            var mount = Rider.CurrentBattleEntity;
            var charge = mount.Spells.Single(static spell => spell is Abilities.Charge);
            (charge.BaseLevel, mount.Stamina) = (1, 1);
            mount.UseAbility(charge, mount);
        });
        game.Do(() =>
        {
            foreach (var hunter in pack)
            {
                hunter.AI!.CanAttack = false;
                hunter.AI.StartPatrolling();
            }
        });
        game.Run(1.5f);
        Assert.False(IsTold()); // nobody is after him yet
        foreach (var hunter in pack) hunter.AI!.CanAttack = true;
        Assert.True(game.Player.RunUntil(IsTold, 4));
        game.Do(() => Input.Set(Key.W, true));
        Assert.True(game.Player.RunUntil(() => !UIFramework.Instance!.IsShowingInfo, 2));
    }

    bool IsTold() => game.Do(() => UIFramework.Instance!.IsShowingInfo);

    void Fight(string mount)
    {
        game.Do(() =>
        {
            Rider.joyPawn.MoveTo(meadow + new Vector3(0, 0, 14));
            PlayerDino record = new(DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/" + mount)!, 5, 1, -1, false));
            Rider.MountInstant(DinoSpawner.SpawnOnline(record, Rider, Rider.Object.Position, Turn.Yaw(180)));
        });
        game.Run(1);
        pack = game.Do(() => Enumerable.Range(0, 3).Select(static i => DinoSpawner.SpawnAIDino(
            Keeping.Wild("VelociraptorB", level: 3), null,
            meadow + new Vector3(i * 4 - 2, 0, 0), Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false)).ToArray());
        game.Frames(2);
        game.Do(() =>
        {
            Rider.CurrentBattleEntity.LeastHealthShare = 0.05f;
            foreach (var hunter in pack) hunter.AI!.StartAttacking(Rider, showCutscene: false);
        });
        game.Run(4);
        game.Player.Press(Key.Space);
        game.Run(2.5f);
        Assert.True(game.Do(() => Rider.lockedOn));
    }

    static float Distance(Vector3 from) => (Rider.Object.Position - from).x0z().Length();
}
