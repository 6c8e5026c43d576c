namespace PexloGames.Abilities;

/// <summary>Runs through enemies. Everybody it touches is hurt and slowed; a slowed enemy is not hurt again.</summary>
public sealed class Charge : Ability
{
    const int slowSeconds = 10;
    const float reach = 3, secondsBetweenLooks = 0.1f, leastWay = 0.5f, impactSeconds = 1.5f, secondsToTellStander = 1;

    /// <summary>How hard it throws somebody aside, and how much of the push goes along its way.</summary>
    const float force = 2.6f, shareAhead = 0.6f;

    public Template blastEffect = null!, impactEffect = null!;

    SceneObject? blastEffectInstance;
    bool isMoving, hasHurtSomebody;

    public override bool IsSuper => true;
    public override CastType CastType => CastType.Self;
    public override float Duration => 3 * Level + 10;
    public override float Cooldown => 10;
    public override bool RunsOn => hasHurtSomebody;

    protected override string Summary(string dino) => Say("Slow and deal damage to enemies while moving.");

    public override void OnInitialize()
    {
        AddTextParameter(_ => Say("Slow for {0} seconds", slowSeconds));
        AddTextParameter(level => Say("Deal {0} damage", TotalDamage(level)));
    }

    protected override void OnBegin(AbilityPacket packet)
    {
        SetCollider(false);
        ShowWhileCasting(effect, Caster.Object);
        blastEffectInstance = ShowWhileCasting(blastEffect, Caster.RigPoint(Point.Center), Caster.Object.Forward);
        isMoving = hasHurtSomebody = false;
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
        bool hasToldStander = false;
        float stoodFor = 0;
        while (true)
        {
            var position = Caster.Position;
            isMoving = Vector3.Distance(position, lastPosition) > leastWay;
            lastPosition = position;
            stoodFor = isMoving ? 0 : stoodFor + secondsBetweenLooks;
            hasToldStander &= !isMoving; // he may stop again beside one that he has hit
            if (!hasToldStander && stoodFor >= secondsToTellStander && Caster.IsLocalMount && (Caster.IsBeingTargetted || NetworkRoomInfo.IsPvPRoom))
            {
                hasToldStander = true; // it bites nobody meanwhile, so whoever waits for that only loses health
                Tell.Player("A charge only hurts at a run. Hold {Ahead} and ride into them", () => isMoving);
            }
            if (blastEffectInstance.Alive() is { } blast)
            {
                blast.ActiveSelf = isMoving;
                blast.Forward = Caster.Object.Forward;
            }
            yield return Wait.Seconds(secondsBetweenLooks);
        }
    }

    /// <summary>Hits at most one fighter per frame.</summary>
    IEnumerator<Wait> ProcessStunning()
    {
        while (TimeRemaining > 0)
        {
            if (isMoving && NextInReach() is { } other) Hit(other);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Nothing slows who is invincible, so he would be hit again in every frame, and nobody else.</summary>
    BattleEntity? NextInReach()
    {
        for (int i = 0; i < BattleEntity.All.Count; i++)
            if (BattleEntity.All[i].Alive() is { IsDead: false } other && Caster.IsEnemy(other) && !other.HasBuff(Buff.Slow) && !other.HasBuff(Buff.Invincibility)
                && IsInReach(other)) return other;
        return null;
    }

    /// <summary>Large bodies meet before their middles are near each other.</summary>
    bool IsInReach(BattleEntity other)
    {
        var between = other.Object.Position - Caster.Object.Position;
        return between.Length() < reach || MathF.Abs(between.Y) < reach && Vector3.Dot(between, Caster.Object.Forward) > 0
            && Footprint.Of(Caster.Object).GapTo(Footprint.Of(other.Object), out _) <= 0;
    }

    void Hit(BattleEntity other)
    {
        hasHurtSomebody = true;
        SpawnEffect(impactEffect, Caster.RigPoint(Point.Mouth), impactSeconds);
        other.ApplyDamage(Caster, TotalDamage(Level));
        other.ApplyBuff(Buff.Slow, slowSeconds);
        other.Reel(Caster, WayAside(other), force);
        Caster.Object.Get<HitPause>()?.Begin();
    }

    /// <summary>He is thrown out of the way, to the side on which he stands.</summary>
    Vector3 WayAside(BattleEntity other)
    {
        var (right, ahead) = (Caster.Object.Right.x0z().Normalised(), Caster.Object.Forward.x0z().Normalised());
        return ((Vector3.Dot(other.Position - Caster.Position, right) < 0 ? -right : right) + shareAhead * ahead).Normalised();
    }
}
