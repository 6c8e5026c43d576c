/*
 * All the work is done once, in OnBegin: allies within the radius at that moment are healed and
 * made invincible. One who comes near later in the channel gets nothing. The radius grows with the
 * level, while the heal and the invincible time stay the same.
 */
namespace PexloGames.Abilities;

/// <summary>Heals all allies nearby and makes them invincible for a while.</summary>
public sealed class Tranquility : Ability
{
    const int healedPercent = 20;
    const float invincibleSeconds = 6;

    readonly List<BattleEntity> allies = [];

    public override CastType CastType => CastType.Self;
    public override float Duration => 2;
    public override float Cooldown => 60;
    public override bool Channeling => true;
    public override bool IsCastableByAI => true;

    protected override string Summary(string dino) => Say("Heal {0}% and make surrounding allies invincible for {1} seconds.", healedPercent, invincibleSeconds);

    public override void OnInitialize() => AddTextParameter(level => Say("Affect {0}m radius", Radius(level)));

    protected override void OnBegin(AbilityPacket packet)
    {
        var here = Caster.Object.Position;
        // Lasts as long as the invincibility, which outlives the two seconds of the cast.
        SpawnEffect(effect, here, invincibleSeconds);
        foreach (var ally in DinoRadiusSearch.GetAlliedDinosInRadius(Caster, here, Radius(Level), allies))
        {
            ally.ApplyBuff(Buff.Invincibility, invincibleSeconds);
            // Measured by the ally's own full health: 1234 gives 246.8, rounded to 247.
            ally.Heal(MathF.Round(Percent(healedPercent) * ally.GetMaxHP()));
        }
    }

    static int Radius(int level) => 5 * level + 10;
}
