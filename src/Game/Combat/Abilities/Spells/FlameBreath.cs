/*
 * Deals damage once in a sphere ahead of the caster, by a timer instead of the casting frame. The
 * timer starts with the cast and leads to the breath after 0.75 seconds, while HitNow can bring
 * the breath forward. A flag records whether it has happened.
 */
namespace PexloGames.Abilities;

/// <summary>Breathes fire, and the ground in front keeps burning.</summary>
public sealed class FlameBreath : Ability
{
    const float secondsToFlame = 0.75f, ahead = 4, radius = 10, flameSeconds = 2, burnSeconds = 6;

    public Template groundBurnEffect = null!;

    readonly List<BattleEntity> enemies = [];
    bool hasBreathed;

    public override bool IsSuper => true;
    public override CastType CastType => CastType.Self;
    public override float Duration => 5;
    public override float Cooldown => 5;
    public override StaminaUsePoint StaminaUsePoint => StaminaUsePoint.CastingFrame;

    protected override string Summary(string dino) => Say("{0} exhales a line of flames, which deals damage to any enemy units caught in the fire.", dino);

    public override void OnInitialize() => AddTextParameter(level => Say("{0} damage", TotalDamage(level)));

    protected override void OnBegin(AbilityPacket packet)
    {
        // The manager keeps one casting instance per slot, so the flag may still be set from the
        // previous cast.
        hasBreathed = false;
        PlayRoar();
        After(Wait.Seconds(secondsToFlame), Breathe);
    }

    /// <summary>
    /// A spell that ends before the 0.75 seconds are over must not breathe afterwards.
    /// </summary>
    protected override void OnComplete() => StopAll();

    static int TotalDamage(int level) => 75 * level + 600;

    protected override float SecondsToHit => secondsToFlame;

    protected override void HitNow()
    {
        base.HitNow();
        // Once the timer has fired, a second breath here would deal the damage twice.
        if (!hasBreathed) Breathe();
    }

    void Breathe()
    {
        hasBreathed = true;
        var (here, forward) = (Caster.Object.Position, Caster.Object.Forward);
        // With its middle 4 ahead, the sphere also catches enemies up to 6 behind the caster.
        foreach (var enemy in DinoRadiusSearch.GetEnemyDinosInRadius(Caster, here + ahead * forward, radius, enemies))
            enemy.ApplyDamage(Caster, TotalDamage(Level));
        SpawnEffectFacing(effect, Caster.RigPoint(Point.Mouth), forward, flameSeconds);
        SpawnEffectFacing(groundBurnEffect, here, forward, burnSeconds);
    }
}
