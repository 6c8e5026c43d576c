namespace PexloGames.Tests;

/// <summary>A wild dinosaur strikes at the one that the player rides.</summary>
public sealed class BlockTests : IDisposable
{
    readonly GameHost game = GameHost.InBase();
    readonly BattleEntity ridden, attacker;

    public BlockTests() => (ridden, attacker) = game.Do(() =>
    {
        var place = Game.LocalRider!.Object.Position;
        var mount = Keeping.Saddle("TriceratopsA", level: 3);
        var wild = Keeping.Wild("TriceratopsA", level: 3);
        var dino = DinoSpawner.SpawnAIDino(wild, null, place + new Vector3(0, 0, 5), Turn.Yaw(180), true, isOwnedByPlayer: false);
        dino.AI?.Enabled = false;
        return (mount.battleEntity!, dino.battleEntity!);
    });

    public void Dispose() => game.Dispose();

    /// <summary>How much it hurt.</summary>
    float Strike(float blockAfter)
    {
        float before = ridden.GetHP();
        game.Do(() => attacker.UseBasicAttack(ridden));
        game.Run(blockAfter);
        game.Do(() =>
        {
            var block = ridden.GetAbility<Block>()!;
            if (ridden.CanUseAbility(block)) ridden.UseAbility(block, ridden);
        });
        game.Run(3);
        return before - ridden.GetHP();
    }

    [Fact]
    public void Blocks_hold_when_they_come_before_the_blow_and_rest_after_the_third()
    {
        float stamina = ridden.Stamina;
        Assert.Equal(0, Strike(0.2f));
        Assert.True(ridden.Stamina > stamina + 0.2f);
        Assert.True(Strike(1.2f) > 0);
        Assert.Equal(0, Strike(0.2f));
        Assert.Equal(0, ridden.AsBlockable.GetBlockCount());
        Assert.True(ridden.AsBlockable.IsBlockCoolingDown());
        Assert.True(Strike(0.2f) > 0);
        Assert.Equal(0, Strike(0.2f));
    }

    [Fact]
    public void The_dome_stays_when_the_next_block_begins_as_the_last_one_ends()
    {
        game.Do(() =>
        {
            ridden.Hear(ridden.AbilityComplete, Block);
            Block();
        });
        game.Run(2);
        Assert.True(game.Do(static () => Objects.First<BlockShieldEffect>() is { Object.IsActive: true }));

        void Block() => ridden.CastAbility(null, new(0, ridden.ToSpellID(ridden.GetAbility<Block>()!), Succeeded: true));
    }

    [Fact]
    public void Whoever_gets_on_again_still_sees_that_it_rests()
    {
        game.Run(1);
        game.Do(() => ridden.GetAbility<Block>()!.CurrentCooldown = 5);
        game.Frames(2);
        game.Do(static () => Game.LocalRider!.DismountInstant());
        game.Do(() => Game.LocalRider!.MountInstant(ridden.Dino!));
        game.Run(1);
        Assert.Equal("block_cooldown", game.Do(static () => ActionUI.instance!.abilityButtons[2].iconTexture.sprite));
    }

    [Fact]
    public void A_lucky_blow_that_is_blocked_is_no_critical_hit()
    {
        int lucky = 99 - typeof(Horns).FullName!.Sum(static letter => letter) % 99;
        game.Do(() =>
        {
            attacker.GetAbility<Horns>()!.LevelUp();
            attacker.CastBasicAttack(ridden, new(0, 0, lucky, false));
        });
        game.Run(0.2f);
        game.Do(() => ridden.UseAbility(ridden.GetAbility<Block>()!, ridden));
        game.Run(0.8f);
        Assert.Equal(["Blocked"], game.Do(static () => Objects.All<Label>().Where(static label => label.Object.Name == "FloatingLabel").Select(static label => label.text).ToArray()));
    }
}
