/*
 * Each basic attack that he gives is tested with the roll it carries, and the target is stunned on
 * success. The level raises the chance, not the time.
 */
namespace PexloGames.Abilities;

/// <summary>Talent: attacks have a chance to stun.</summary>
public sealed class Bash : Talent
{
    const float stunSeconds = 2;

    protected override string Summary(string dino) => Say("{0} attacks have a chance to stun the target.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% chance stun enemy for {1} seconds.", ProcChance(level), stunSeconds));

    public override void OnBasicAttackGiven(BattleEntity target, BasicAttack attack)
    {
        if (DidProc(attack, ProcChance(Level))) target.ApplyBuff(Buff.Stun, stunSeconds);
    }

    /// <summary>
    /// Level 2 gives 10. DidProc compares this with a value from 0 to 98, so 10 of 99 values
    /// succeed.
    /// </summary>
    static int ProcChance(int level) => level + 8;
}
