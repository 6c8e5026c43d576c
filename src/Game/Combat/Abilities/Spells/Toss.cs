namespace PexloGames.Abilities;

/// <summary>Throws the target at the nearest other enemy.</summary>
public sealed class Toss : Ability
{
    const int stunSeconds = 2;
    const float tossSeconds = 1, height = 10, reach = 30, radius = 8;

    readonly List<BattleEntity> enemies = [];

    BattleEntity? inAir { get => field.Alive(); set; }
    Vector3 landing;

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

    protected override void OnComplete() => Caster.ResetAttackAnimation();

    /// <summary>Puts the target down, even if the cast was interrupted.</summary>
    protected override void OnDisabled() => PutDown();

    static int TotalDamage(int level) => 30 * level + 300;

    static float RadiusOf(BattleEntity fighter) => fighter.Object.Get<ITargetData>()?.Radius ?? 0;

    IEnumerator<Wait> ProcessToss(BattleEntity thrown)
    {
        var struck = NearestEnemyAhead(thrown) ?? thrown;
        var (start, end) = (thrown.Position, struck.Position);

        // The target lands beside the other enemy, not inside it.
        float way = Vector3.Distance(start, end), shortOfIt = MathF.Min(way, RadiusOf(thrown) + RadiusOf(struck));
        (inAir, landing) = (thrown, end + (start - end).Normalised() * shortOfIt);
        if (landing != start && Navigation.Sample(landing, out var onGround, radius)) landing = onGround;
        thrown.Object.Get<Collider>()?.Enabled = false;

        var top = Vector3.Lerp(start, landing, 0.5f) + height * Vector3.UnitY;
        for (float share = 0; share < 1 && inAir is not null; share += Time.Delta / tossSeconds)
        {
            thrown.Position = Vector3.Lerp(Vector3.Lerp(start, top, share), Vector3.Lerp(top, landing, share), share);
            yield return Wait.NextFrame;
        }
        if (inAir is null) yield break;

        PutDown();
        foreach (var enemy in DinoRadiusSearch.GetEnemyDinosInRadius(Caster, end, radius, enemies))
        {
            enemy.ApplyBuff(Buff.Stun, stunSeconds);
            enemy.ApplyDamage(Caster, TotalDamage(Level));
        }
        SpawnEffect(effect, landing, stunSeconds);
    }

    void PutDown()
    {
        if (inAir is not { } thrown) return;

        inAir = null;
        thrown.Position = landing;
        thrown.Object.Get<Collider>()?.Enabled = true;
    }

    /// <summary>Null if there is none. The target then lands where it was.</summary>
    BattleEntity? NearestEnemyAhead(BattleEntity thrown) =>
        DinoRadiusSearch.GetEnemyDinosInRadius(Caster, Caster.Object.Position, reach, enemies)
            .Where(enemy => enemy != thrown && Caster.Object.PointFromWorld(enemy.Position).Z > 0)
            .MinBy(enemy => Vector3.Distance(enemy.Position, thrown.Position));
}
