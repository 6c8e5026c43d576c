/*
 * OnBegin only shows the effect; the work is done in OnDamageReceived, which takes a share of each
 * hit, deals it to the source and passes the same amount to the caster's Block. The level raises
 * the share but not the duration.
 */
namespace PexloGames.Abilities;

/// <summary>For some seconds, damage to the caster is also dealt to the attacker.</summary>
public sealed class WallOfThorns : Ability
{
    const int seconds = 6;
    const float messageScale = 2;

    public override CastType CastType => CastType.Self;
    public override float Duration => seconds;
    public override float Cooldown => 40;
    public override bool Channeling => true;
    public override bool IsCastableByAI => true;

    protected override string Summary(string dino) => Say("{0} reflects damage for a duration.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% damage for {1} seconds.", Reflect(level), seconds));

    protected override void OnBegin(AbilityPacket packet) => ShowWhileCasting(effect, Caster.RigPoint(Point.Center));

    public override void OnDamageReceived(BattleEntity? source, float damage)
    {
        // Without the check for the caster, damage that he does to himself would be dealt to him
        // again.
        if (source is null || source == Caster || damage <= 0) return; // hunger comes from himself

        // At level 4 the share is 70 percent, so a hit of 200 reflects 140. At level 10 it reaches
        // the whole hit.
        float reflected = Percent(Reflect(Level)) * damage;
        source.ApplyReflectDamage(Caster, reflected);
        Caster.Block(reflected);
        Caster.Overlay.SpawnMessageOverlay("REFLECTED", new Colour(1, 0, 0), messageScale);
    }

    static int Reflect(int level) => 5 * level + 50;
}
