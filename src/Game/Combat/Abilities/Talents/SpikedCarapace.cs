/*
 * When a basic attack hits him and passes the roll, OnBasicAttackReceived deals a share of it to
 * the attacker, gives the same amount to Block, and shows a text and an effect. The effect is kept
 * in a field for the next time.
 */
namespace PexloGames.Abilities;

/// <summary>Talent: attackers have a chance to be hurt themselves.</summary>
public sealed class SpikedCarapace : Talent
{
    const int chance = 10;
    const float effectSeconds = 2, messageScale = 2;

    TimedEffect? pooledEffect;

    protected override string Summary(string dino) => Say("{0} has a chance to reflect damage onto its attacker.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% chance to block and reflect {1}% damage.", chance, Value(level)));

    public override void OnBasicAttackReceived(BattleEntity source, BasicAttack attack)
    {
        // An attack without damage would otherwise show the text and the effect with nothing to
        // reflect.
        if (!DidProc(attack, chance) || attack.Damage == 0) return;

        // At level 4, 30 percent of 50: the attacker takes 15 and 15 is blocked.
        float reflected = MathF.Round(Percent(Value(Level)) * attack.Damage);
        source.ApplyReflectDamage(Self, reflected);
        Self.Block(reflected);
        SpawnReflectedText();
        ShowPooledEffect(pooledEffect = pooledEffect.Alive() ?? SpawnPooledEffect(effect), Self.RigPoint(Point.Center).Position, effectSeconds);
    }

    void SpawnReflectedText() => Self.Overlay.SpawnMessageOverlay("REFLECTED", new Colour(1, 0, 0), messageScale);

    static int Value(int level) => 5 * level + 10;
}
