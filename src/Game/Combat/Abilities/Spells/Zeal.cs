/*
 * Haste is given once, in OnBegin, for the whole duration. The extra damage comes instead with
 * each basic attack, through OnBasicAttackGiven. The level sets both how long it lasts and how
 * much is added.
 */
namespace PexloGames.Abilities;

/// <summary>Increases speed and damage for a while.</summary>
public sealed class Zeal : Ability
{
    public override CastType CastType => CastType.Self;
    /// <summary>
    /// One second per level, which is why the text below passes the level itself as the seconds.
    /// </summary>
    public override float Duration => Level;
    public override float Cooldown => 40;
    public override bool Channeling => true;
    public override bool IsCastableByAI => true;

    protected override string Summary(string dino) => Say("Increases {0}'s speed and damage for a duration.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("Haste and {0}% bonus damage for {1} seconds.", DamagePercent(level), level));

    protected override void OnBegin(AbilityPacket packet)
    {
        Caster.ApplyBuff(Buff.Haste, Duration);
        ShowWhileCasting(effect, Caster.RigPoint(Point.Center), Caster.Object.Forward);
    }

    /// <summary>
    /// A second helping of damage beside the attack's own: at level 4, 30 percent of 50 adds 15.
    /// </summary>
    public override void OnBasicAttackGiven(BattleEntity target, BasicAttack attack) =>
        target.ApplyDamage(Caster, Percent(DamagePercent(Level)) * attack.Damage);

    static int DamagePercent(int level) => 5 * level + 10;
}
