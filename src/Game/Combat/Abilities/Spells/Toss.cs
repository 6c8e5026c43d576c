namespace PexloGames.Abilities;

/// <summary>Throws the target onto the enemy next to it.</summary>
public sealed class Toss : Ability
{
    const int stunSeconds = 2;
    const float tossSeconds = 1, height = 10, reach = 30, radius = 8;

    readonly List<BattleEntity> enemies = [];

    public override CastType CastType => CastType.Target;
    public override float Duration => 3;
    public override float Cooldown => 40;
    public override bool IsCastableByAI => true;
    public override StaminaUsePoint StaminaUsePoint => StaminaUsePoint.CastingFrame;

    protected override string Summary(string dino) => Say("Throw target unit at a nearby enemy unit, stunning and dealing damage.");

    public override void OnInitialize()
    {
        AddTextParameter(level => Say("Deal {0} damage.", TotalDamage(level)));
        AddTextParameter(_ => Say("Stun for {0} seconds.", stunSeconds));
    }

    protected override void OnBegin(AbilityPacket packet) => PlayAttack(0);

    protected override void OnReachedCastingFrame()
    {
        Caster.ResetAttackAnimation();
        if (Target is { } thrown) Start(ProcessToss(thrown));
    }

    protected override void OnComplete()
    {
        StopAll();
        if (Target is { } thrown) SetCollider(thrown, true);
        Caster.ResetAttackAnimation();
    }

    static int TotalDamage(int level) => 30 * level + 300;

    static void SetCollider(BattleEntity thrown, bool on) => thrown.Object.Get<Collider>()?.Enabled = on;

    IEnumerator<Wait> ProcessToss(BattleEntity thrown)
    {
        SetCollider(thrown, false);
        var (start, end) = (thrown.Position, LandingPlace(thrown));
        var top = Vector3.Lerp(start, end, 0.5f);
        top.Y += height;
        for (float time = 0; time < tossSeconds; time = MathF.Min(time + Time.Delta, tossSeconds))
        {
            if (!thrown.IsAlive) yield break;

            float share = time / tossSeconds;
            thrown.Position = Vector3.Lerp(Vector3.Lerp(start, top, share), Vector3.Lerp(top, end, share), share);
            yield return Wait.NextFrame;
        }
        if (!thrown.IsAlive) yield break;

        thrown.Position = end;
        foreach (var enemy in DinoRadiusSearch.GetEnemyDinosInRadius(Caster, end, radius, enemies))
        {
            enemy.ApplyBuff(Buff.Stun, stunSeconds);
            enemy.ApplyDamage(Caster, TotalDamage(Level));
        }
        SpawnEffect(effect, end, stunSeconds);
        SetCollider(thrown, true);
    }

    /// <summary>Without anybody ahead, the target comes down where it was.</summary>
    Vector3 LandingPlace(BattleEntity thrown)
    {
        var start = thrown.Position;
        var (place, nearest) = (start, float.PositiveInfinity);
        foreach (var enemy in DinoRadiusSearch.GetEnemyDinosInRadius(Caster, Caster.Object.Position, reach, enemies))
        {
            float distance = Vector3.Distance(enemy.Position, start);
            if (enemy != thrown && distance < nearest && Caster.Object.PointFromWorld(enemy.Position).Z > 0) (place, nearest) = (enemy.Position, distance);
        }
        return place;
    }
}
