namespace PexloGames.Abilities;

/// <summary>Talent: attacks have a chance to deal extra damage.</summary>
public abstract class CriticalHit : Talent
{
    protected const int chance = 15;
    const float effectSeconds = 2;

    public override void OnBasicAttackGiven(BattleEntity target, BasicAttack attack)
    {
        if (!DidProc(attack, chance) || attack.Damage == 0 || target.HasBuff(Buff.Invincibility)) return; // nobody is hurt

        SpawnEffect(effect, target.RigPoint(Point.Center), effectSeconds);
        target.ApplyDamage(Self, MathF.Round(Percent(BonusDamage(Level)) * attack.Damage));
        target.Overlay.SpawnMessageOverlay("CRITICAL HIT", MessageColour, MessageScale);
    }

    /// <summary>In percent of the attack's damage.</summary>
    protected abstract int BonusDamage(int level);

    protected virtual Colour MessageColour => new(1, 0, 0);
    protected virtual float MessageScale => 1;
}
