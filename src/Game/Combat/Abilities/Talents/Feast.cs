/*
 * Each basic attack heals him by a share of its damage, without a roll.
 */
namespace PexloGames.Abilities;

/// <summary>Talent: attacks heal the dinosaur.</summary>
public sealed class Feast : Talent
{
    protected override string Summary(string dino) => Say("{0} consumes its enemies and generates health.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% Lifesteal", Lifesteal(level)));

    /// <summary>
    /// Counts only the damage stored in the attack, not what other talents add. At level 5, 60
    /// damage heals 15.
    /// </summary>
    public override void OnBasicAttackGiven(BattleEntity target, BasicAttack attack) => Self.Heal(MathF.Round(Percent(Lifesteal(Level)) * attack.Damage));

    static int Lifesteal(int level) => 3 * level + 10;
}
