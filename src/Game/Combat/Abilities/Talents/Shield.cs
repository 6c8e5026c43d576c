/*
 * When a basic attack comes from ahead, a share of its damage goes to Block; others pass
 * unchanged.
 */
namespace PexloGames.Abilities;

/// <summary>Talent: reduces damage from the front.</summary>
public sealed class Shield : Talent
{
    protected override string Summary(string dino) => Say("Reduces damage taken from the front of {0}.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% damage reduction.", DamageReduction(level)));

    public override void OnBasicAttackReceived(BattleEntity source, BasicAttack attack)
    {
        // Seen from his own body, positive Z lies ahead. An attacker exactly at his side has 0 and
        // is not blocked.
        if (Self.Object.PointFromWorld(source.Object.Position).Z > 0) Self.Block(MathF.Round(Percent(DamageReduction(Level)) * attack.Damage));
    }

    /// <summary>
    /// At level 5, 25 percent.
    /// </summary>
    static int DamageReduction(int level) => 3 * level + 10;
}
