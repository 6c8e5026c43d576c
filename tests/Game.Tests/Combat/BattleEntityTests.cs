namespace PexloGames.Tests;

public class BattleEntityTests
{
    static BattleEntity Fighter(float total, float health)
    {
        var fighter = Objects.Create<BattleEntity>();
        fighter.Initialize(new DefaultBattleable(new Stats(total, 10), health), null);
        return fighter;
    }

    [Fact]
    public void Health_stays_within_the_total_and_keeps_its_share()
    {
        using var game = new GameHost();
        var stats = new Stats(1000, 10);
        var battleable = new DefaultBattleable(stats, 500);
        List<string> told = [];
        battleable.OnCurrentHealthChanged.Add(() => told.Add($"health {battleable.CurrentHealth}"));
        battleable.OnChanged.Add(() => told.Add($"total {battleable.CurrentStats.TotalHealth}"));

        battleable.CurrentHealth = 500;
        stats.TotalHealth = 2000;
        battleable.CurrentHealth = 5000;
        battleable.CurrentHealth = 5000;
        battleable.CurrentHealth = -3;
        Assert.Equal(["health 1000", "total 2000", "health 2000", "health 2000", "health 0"], told);
    }

    [Fact]
    public void Healing_stops_at_the_total_and_is_told_as_asked_for()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var fighter = Fighter(2000, 1900);
            float told = 0;
            fighter.SendPvPApplyHealing.Add(health => told = health);

            fighter.ApplyHealing(300, showParticleAndSound: true, sendPvPUpdate: true);
            Assert.Equal((2000, 300), (fighter.CurrentHealth, told));
        });
    }

    [Fact]
    public void A_fight_lasts_from_the_first_attacker_to_the_last()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var fighter = Fighter(100, 100);
            List<string> told = [];
            fighter.OnInCombatChanged.Add(inCombat => told.Add($"{inCombat}"));
            fighter.InCombatSetToTrue.Add(() => told.Add("on"));
            var (first, second) = (new SceneObject("First"), new SceneObject("Second"));

            fighter.AddTargetter(first);
            fighter.AddTargetter(second);
            fighter.RemoveTarget(first);
            Assert.Equal(["True", "on"], told);

            Objects.Destroy(second);
            Assert.Equal((false, true), (fighter.IsBeingTargetted, fighter.InCombat));

            fighter.SetInCombat(true);
            fighter.RemoveTarget(second);
            Assert.Equal(["True", "on", "on", "False"], told);
        });
    }

    [Fact]
    public void Who_dies_can_come_back()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var (victim, killer) = (Fighter(100, 40), Fighter(100, 100));
            BattleEntity? told = null;
            victim.OnDeath.Add(dead => told = dead);
            victim.AddTargetter(killer.Object);

            victim.Die(killer, -1);
            Assert.Equal((0, true, false, false), (victim.CurrentHealth, victim.IsDead, victim.InCombat, victim.IsBeingTargetted));
            Assert.Same(victim, told);
            Assert.Same(killer, victim.lastKilledBy);

            victim.Revive(100000);
            Assert.Equal((100, false), (victim.CurrentHealth, victim.IsDead));
        });
    }
}
