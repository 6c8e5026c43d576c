/*
 * Supplies the texts and the bonus, while CriticalHit rolls and deals the damage.
 */
namespace PexloGames.Abilities;

public sealed class CrushingJaws : CriticalHit
{
    protected override string Summary(string dino) => Say("{0} deals significant damage.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% chance to crit for {1}%", chance, BonusDamage(level)));

    /// <summary>
    /// At level 3 an attack of 40 gains 50 percent, which is 20.
    /// </summary>
    protected override int BonusDamage(int level) => 10 * level + 20;
}
