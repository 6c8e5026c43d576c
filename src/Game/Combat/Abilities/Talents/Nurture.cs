/*
 * Each tick shows one effect at his place and heals the allies within the radius by a share of
 * their own full health. The level changes only the radius.
 */
namespace PexloGames.Abilities;

/// <summary>Talent: heals all allies at regular intervals.</summary>
public sealed class Nurture : Talent
{
    /// <summary>Percent of an ally's full health.</summary>
    const int healAmount = 5;
    const float effectSeconds = 2;

    readonly List<BattleEntity> allies = [];

    TimedEffect? pooledEffect;

    protected override string Summary(string dino) => Say("{0} heals allies around it.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("Heals {0}% of nearby allies HP per tick within {1}m", healAmount, Radius(level)));

    public override void OnTick()
    {
        // Alive gives null for an effect that has been destroyed, so a new one is made just then;
        // otherwise the same one is shown again.
        ShowPooledEffect(pooledEffect = pooledEffect.Alive() ?? SpawnPooledEffect(effect), Self.Object.Position, effectSeconds);
        foreach (var ally in DinoRadiusSearch.GetAlliedDinosInRadius(Self, Self.Object.Position, Radius(Level), allies))
        {
            // An ally with 1000 full health gets 50, at whatever level.
            ally.Heal(MathF.Round(Percent(healAmount) * ally.GetMaxHP()));
            ally.ShowFX(EntityFX.EffectType.Heal, effectSeconds);
        }
    }

    static int Radius(int level) => 25 * level;
}
