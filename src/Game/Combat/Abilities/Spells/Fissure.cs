/*
 * Damages and stuns enemies along a strip ahead of the caster, built from a row of overlapping
 * circles. The cast starts an attack animation, and the hit follows at its casting frame. Targets
 * are first collected without duplicates and only then hurt.
 */
namespace PexloGames.Abilities;

/// <summary>Breaks the ground open in a line and stuns everybody on it.</summary>
public sealed class Fissure : Ability
{
    const int stunSeconds = 6, circles = 6;
    const float radius = 4.5f, effectAhead = 4, effectSeconds = 5;

    /// <summary>
    /// The search clears the list it fills, so the circles need one of their own beside the
    /// collected total.
    /// </summary>
    readonly List<BattleEntity> enemies = [], inCircle = [];

    public override bool IsSuper => true;
    public override CastType CastType => CastType.Self;
    public override float Cooldown => 10;

    protected override string Summary(string dino) => Say("{0} slams the ground while stunning and damaging enemy units along its line.", dino);

    public override void OnInitialize()
    {
        AddTextParameter(_ => Say("Stun for {0} seconds.", stunSeconds));
        AddTextParameter(level => Say("{0} damage.", TotalDamage(level)));
    }

    protected override void OnBegin(AbilityPacket packet) => PlayAttack(0);

    protected override void OnReachedCastingFrame()
    {
        var (here, forward) = (Caster.Object.Position, Caster.Object.Forward);
        SpawnEffectFacing(effect, here + effectAhead * forward, forward.x0z(), effectSeconds);

        enemies.Clear();
        // The middles lie 0, 4.5 and so on up to 22.5 ahead, which covers 4.5 behind to 27 ahead
        // on level ground. An enemy can stand in two circles and would be hit twice without the
        // check.
        for (int i = 0; i < circles; i++)
            foreach (var enemy in DinoRadiusSearch.GetEnemyDinosInRadius(Caster, here + i * radius * forward.x0z(), radius, inCircle))
                if (!enemies.Contains(enemy)) enemies.Add(enemy);
        foreach (var enemy in enemies)
        {
            enemy.ApplyDamage(Caster, TotalDamage(Level));
            enemy.ApplyBuff(Buff.Stun, stunSeconds);
        }
    }

    protected override void OnComplete() => Caster.ResetAttackAnimation();

    static int TotalDamage(int level) => 75 * level + 450;
}
