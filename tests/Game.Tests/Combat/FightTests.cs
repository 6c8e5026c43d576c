namespace PexloGames.Tests;

public sealed class FightTests : IDisposable
{
    readonly GameHost game = new();

    public void Dispose() => game.Dispose();

    BattleEntity Fighter(float total, float health) => game.Do(() =>
    {
        var fighter = Objects.Create<BattleEntity>();
        fighter.Initialize(new DefaultBattleable(new Stats(total, 10), health), null);
        return fighter;
    });

    [Theory]
    [InlineData(1000, 300, 120, 0, 820)]
    [InlineData(1000, 100, 150, 0, 1000)]
    [InlineData(1800, 0, 0, 500, 2000)]
    [InlineData(200, 300, 0, 150, 50)]
    public void What_happens_in_one_frame_counts_together(float health, float damage, float blocked, float heal, float after)
    {
        var (fighter, other) = (Fighter(2000, health), Fighter(2000, 2000));
        game.Do(() =>
        {
            fighter.ApplyDamage(other, damage);
            fighter.Block(blocked);
            fighter.Heal(heal);
        });
        game.Frames(1);
        Assert.Equal(after, fighter.CurrentHealth);
    }

    [Fact]
    public void The_last_attacker_gets_the_kill_and_a_fifth_of_his_health()
    {
        var (victim, first, last) = (Fighter(100, 100), Fighter(1001, 500), Fighter(1001, 500));
        game.Do(() =>
        {
            victim.ApplyDamage(first, 90);
            victim.ApplyDamage(last, 90);
        });
        game.Frames(2);
        Assert.Equal((true, 500, 701), (victim.IsDead, first.CurrentHealth, last.CurrentHealth));
        Assert.Same(last, victim.lastKilledBy);

        game.Do(victim.RevivePVE);
        game.Frames(1);
        Assert.Equal((false, 10), (victim.IsDead, victim.CurrentHealth));
    }

    [Fact]
    public void What_is_done_to_the_dead_does_not_meet_them_when_they_come_back()
    {
        var (victim, other) = (Fighter(2000, 100), Fighter(100, 100));
        game.Do(() => victim.ApplyDamage(other, 100));
        game.Frames(2);
        game.Do(() =>
        {
            victim.ApplyDamage(other, 500);
            victim.Block(500);
            victim.ApplyBuff(Buff.Stun, 5);
            Assert.False(victim.Stunned);
            victim.RevivePVE();
            victim.ApplyDamage(other, 50);
        });
        game.Frames(2);
        Assert.Equal(150, victim.CurrentHealth);
    }

    [Fact]
    public void Who_is_killed_by_nobody_dies_all_the_same()
    {
        var victim = Fighter(100, 100);
        game.Do(() => victim.ApplyDamage(null, 100));
        game.Frames(1);
        Assert.True(victim.IsDead);
    }

    [Fact]
    public void Nothing_hurts_or_holds_the_invincible()
    {
        var (fighter, other) = (Fighter(100, 100), Fighter(100, 100));
        game.Do(() =>
        {
            fighter.ApplyBuff(Buff.Invincibility, 1);
            fighter.ApplyBuff(Buff.Stun, 5);
            fighter.ApplyDamage(other, 50);
        });
        game.Run(1.1f);
        Assert.Equal((100, false, false), (fighter.CurrentHealth, fighter.Stunned, fighter.HasBuff(Buff.Invincibility)));
    }

    [Fact]
    public void A_shorter_stun_does_not_end_a_longer_one()
    {
        var fighter = Fighter(100, 100);
        game.Do(() =>
        {
            fighter.ApplyBuff(Buff.Stun, 3);
            fighter.ApplyBuff(Buff.Stun, 2);
        });
        game.Run(2.5f);
        Assert.True(fighter.Stunned);
        game.Run(0.6f);
        Assert.False(fighter.Stunned);
    }

    [Theory]
    [InlineData(2070, 2049)]
    [InlineData(1250, 1238)]
    public void A_wound_bleeds_every_ten_seconds(float total, float after)
    {
        var fighter = Fighter(total, total);
        game.Frames(2);
        game.Do(() => fighter.ApplyBuff(Buff.Bleed, 12));
        game.Run(11);
        Assert.Equal(after, fighter.CurrentHealth);
    }

    [Theory]
    [InlineData(0.5f, false, 0.7f)]
    [InlineData(0.5f, true, 0.6f)]
    [InlineData(0.99f, false, 1)]
    public void Strength_comes_back_faster_after_the_fight(float before, bool inCombat, float after)
    {
        var fighter = Fighter(100, 100);
        game.Do(() =>
        {
            fighter.Stamina = before;
            if (inCombat) fighter.AddTargetter(new SceneObject("Attacker"));
        });
        game.Run(10);
        Assert.Equal(after, fighter.Stamina, 0.001f);
    }

    [Fact]
    public void Without_teams_everybody_else_is_an_enemy()
    {
        var (one, other) = (Fighter(100, 100), Fighter(100, 100));
        Assert.True(game.Do(() => one.IsAlly(one) && !one.IsEnemy(one) && one.IsEnemy(other)));
    }
}
