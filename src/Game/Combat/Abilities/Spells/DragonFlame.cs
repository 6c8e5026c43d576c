/*
 * Hurts the living enemies in a sphere in front of the caster, once per cast. The start of the
 * cast only freezes the caster and plays the roar. Damage and flame wait for the casting frame, so
 * whoever has left the sphere by then is spared.
 */
namespace PexloGames.Abilities;

/// <summary>Stands still and breathes fire at everything in front.</summary>
public sealed class DragonFlame : Ability
{
    const float ahead = 4, radius = 10, flameSeconds = 2;

    readonly List<BattleEntity> enemies = [];

    public override bool IsSuper => true;
    public override CastType CastType => CastType.Self;
    public override float Duration => 3.5f;
    public override float Cooldown => 6;
    public override StaminaUsePoint StaminaUsePoint => StaminaUsePoint.CastingFrame;

    protected override string Summary(string dino) => Say("Dragon Flame");

    public override void OnInitialize() => AddTextParameter(level => Say("{0} damage", TotalDamage(level)));

    protected override void OnBegin(AbilityPacket packet)
    {
        Caster.ApplyBuff(Buff.FreezeCasting, Duration);
        PlayRoar();
    }

    protected override void OnReachedCastingFrame()
    {
        var (here, forward) = (Caster.Object.Position, Caster.Object.Forward);
        // The middle lies 4 ahead, so the sphere reaches from 6 behind the caster to 14 ahead.
        foreach (var enemy in DinoRadiusSearch.GetEnemyDinosInRadius(Caster, here + ahead * forward, radius, enemies))
            enemy.ApplyDamage(Caster, TotalDamage(Level));

        var mouth = Caster.RigPoint(Point.Mouth);
        // Points from the mouth to the far edge of that sphere, 4 + 10 = 14 ahead of the caster's
        // position.
        SpawnEffectFacing(effect, mouth, here + (ahead + radius) * forward - mouth.Position, flameSeconds);
    }

    static int TotalDamage(int level) => 75 * level + 600;
}
