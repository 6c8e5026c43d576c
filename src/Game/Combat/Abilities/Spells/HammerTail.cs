/*
 * Stuns and damages the enemies around a point just ahead of the caster. The cast only starts the
 * tail's attack animation; targets are looked up at its casting frame, so their positions at that
 * moment count. The end of the spell resets the animation.
 */
namespace PexloGames.Abilities;

/// <summary>Strikes the ground with the tail and stuns everybody nearby.</summary>
public sealed class HammerTail : Ability
{
    const int stunSeconds = 6;
    const float radius = 9, effectAhead = 2, effectSeconds = 4;

    readonly List<BattleEntity> enemies = [];

    public override bool IsSuper => true;
    public override CastType CastType => CastType.Self;
    public override float Cooldown => 5;

    protected override string Summary(string dino) => Say("{0} slams the ground, stunning and damaging nearby enemy units.", dino);

    public override void OnInitialize()
    {
        AddTextParameter(level => Say("Deals {0} damage.", TotalDamage(level)));
        AddTextParameter(_ => Say("Stun for {0} seconds.", stunSeconds));
    }

    protected override void OnBegin(AbilityPacket packet) => PlayAttack(1);

    protected override void OnReachedCastingFrame()
    {
        var (here, forward) = (Caster.Object.Position, Caster.Object.Forward);
        SpawnEffectFacing(effect, here + effectAhead * forward, forward, effectSeconds);
        // The middle is half a radius ahead, 4.5, so the blow reaches 13.5 ahead but only 4.5
        // behind.
        foreach (var enemy in DinoRadiusSearch.GetEnemyDinosInRadius(Caster, here + radius / 2 * forward, radius, enemies))
        {
            enemy.ApplyBuff(Buff.Stun, stunSeconds);
            enemy.ApplyDamage(Caster, TotalDamage(Level));
        }
    }

    protected override void OnComplete() => Caster.ResetAttackAnimation();

    /// <summary>
    /// The description and the hit both use this formula, so they cannot differ: level 2 gives 75 *
    /// 2 + 500 = 650.
    /// </summary>
    static int TotalDamage(int level) => 75 * level + 500;
}
