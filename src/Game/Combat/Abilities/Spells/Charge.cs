namespace PexloGames.Abilities;

/// <summary>Runs through enemies. Everybody it touches is hurt and slowed; a slowed enemy is not hurt again.</summary>
public sealed class Charge : Ability
{
    const int slowSeconds = 10;
    const float reach = 3, secondsBetweenLooks = 0.1f, leastWay = 0.5f, impactSeconds = 1.5f;

    public Template blastEffect = null!, impactEffect = null!;

    SceneObject? blastEffectInstance;
    bool isMoving;

    public override bool IsSuper => true;
    public override CastType CastType => CastType.Self;
    public override float Duration => 3 * Level + 10;
    public override float Cooldown => 10;

    protected override string Summary(string dino) => Say("Slow and deal damage to enemies while moving.");

    public override void OnInitialize()
    {
        AddTextParameter(_ => Say("Slow for {0} seconds", slowSeconds));
        AddTextParameter(level => Say("Deal {0} damage", TotalDamage(level)));
    }

    protected override void OnBegin(AbilityPacket packet)
    {
        SetCollider(false);
        SpawnEffect(effect, Caster.Object, Duration);
        blastEffectInstance = SpawnEffectFacing(blastEffect, Caster.RigPoint(Point.Center), Caster.Object.Forward, Duration);
        isMoving = false;
        Start(ProcessMoving());
        Start(ProcessStunning());
    }

    protected override void OnComplete()
    {
        StopAll();
        SetCollider(true);
    }

    static int TotalDamage(int level) => 75 * level + 400;

    void SetCollider(bool on) => Caster.Object.Get<Collider>()?.Enabled = on;

    IEnumerator<Wait> ProcessMoving()
    {
        var lastPosition = Caster.Position;
        while (true)
        {
            var position = Caster.Position;
            isMoving = Vector3.Distance(position, lastPosition) > leastWay;
            lastPosition = position;
            if (blastEffectInstance.Alive() is { } blast)
            {
                blast.ActiveSelf = isMoving;
                blast.Forward = Caster.Object.Forward;
            }
            yield return Wait.Seconds(secondsBetweenLooks);
        }
    }

    /// <summary>Checks one fighter per frame to spread the work.</summary>
    IEnumerator<Wait> ProcessStunning()
    {
        while (TimeRemaining > 0)
        {
            for (int i = 0; i < BattleEntity.All.Count; i++)
            {
                if (isMoving && IsInReach(BattleEntity.All[i])) Hit(BattleEntity.All[i]);
                yield return Wait.NextFrame;
            }
            yield return Wait.NextFrame;
        }
    }

    bool IsInReach(BattleEntity other) =>
        !other.IsDead && Caster.IsEnemy(other) && !other.HasBuff(Buff.Slow) && Vector3.Distance(other.Object.Position, Caster.Object.Position) < reach;

    void Hit(BattleEntity other)
    {
        SpawnEffect(impactEffect, Caster.RigPoint(Point.Head), impactSeconds);
        other.ApplyDamage(Caster, TotalDamage(Level));
        other.ApplyBuff(Buff.Slow, slowSeconds);
    }
}
