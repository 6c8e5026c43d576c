namespace PexloGames.Abilities;

/// <summary>A strong bite that also slows the target.</summary>
public abstract class TearingBite : Ability
{
    const int slowSeconds = 3;
    const float effectSeconds = 2;

    public override CastType CastType => CastType.Target;
    public override StaminaUsePoint StaminaUsePoint => StaminaUsePoint.CastingFrame;

    protected override string Summary(string dino) => Say("{0} deals significant damage to the target and slows it.", dino);

    public override void OnInitialize()
    {
        AddTextParameter(level => Say("Deal {0} damage.", TotalDamage(level)));
        AddTextParameter(_ => Say("Slow for {0} seconds.", slowSeconds));
    }

    protected override void OnBegin(AbilityPacket packet) => PlayAttack(0);

    protected override void OnReachedCastingFrame()
    {
        if (Target is not { } target) return;

        SpawnEffect(effect, target.RigPoint(Point.Center).Position, effectSeconds);
        target.ApplyDamage(Caster, TotalDamage(Level));
        target.ApplyBuff(Buff.Slow, slowSeconds);
    }

    protected override void OnComplete() => Caster.ResetAttackAnimation();

    static int TotalDamage(int level) => 75 * level + 600;
}
