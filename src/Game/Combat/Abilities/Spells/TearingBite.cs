/*
 * The bite runs in three steps. OnBegin starts the attack animation and the wind-up effect at the
 * mouth, OnReachedCastingFrame hurts, slows and pushes the target, and OnComplete resets the
 * animation. Subclasses change only figures such as the cooldown.
 */
namespace PexloGames.Abilities;

/// <summary>A strong bite that also slows the target.</summary>
public abstract class TearingBite : Ability
{
    const int slowSeconds = 3;
    const float effectSeconds = 2, force = 2;

    public override CastType CastType => CastType.Target;
    public override StaminaUsePoint StaminaUsePoint => StaminaUsePoint.CastingFrame;

    protected override string Summary(string dino) => Say("{0} deals significant damage to the target and slows it.", dino);

    public override void OnInitialize()
    {
        AddTextParameter(level => Say("Deal {0} damage.", TotalDamage(level)));
        AddTextParameter(_ => Say("Slow for {0} seconds.", slowSeconds));
    }

    protected override void OnBegin(AbilityPacket packet)
    {
        PlayAttack(0);
        Caster.ShowFX(EntityFX.EffectType.HeavyAttackWindUp, Caster.RigPoint(Point.Mouth), Caster.AsBlockable.GetAttackAnimCastingFrame(0));
    }

    protected override void OnReachedCastingFrame()
    {
        if (Target is not { } target) return;

        // Height is dropped from the direction, so a target uphill is still pushed level with the
        // ground.
        var (way, mouth) = ((target.Position - Caster.Position).x0z().Normalised(), Caster.RigPoint(Point.Mouth).Position);
        // Moves from the mouth by the gap to the target's footprint, which puts the effect at the
        // near edge of a large body and not at its middle.
        SpawnEffectFacing(effect, mouth + Footprint.Of(target.Object).DistanceTo(mouth) * way, way, effectSeconds);
        target.ApplyDamage(Caster, TotalDamage(Level));
        target.ApplyBuff(Buff.Slow, slowSeconds);
        target.Reel(Caster, way, force);
        Caster.Object.Get<HitPause>()?.Begin();
    }

    protected override void OnComplete() => Caster.ResetAttackAnimation();

    /// <summary>
    /// Level 1 gives 675, level 4 gives 900.
    /// </summary>
    static int TotalDamage(int level) => 75 * level + 600;
}
