namespace PexloGames;

/// <summary>A fighter's attacks, and what he takes: the damage and healing of a frame are gathered and then applied together.</summary>
public sealed partial class EntityCombat
{
    const float ATTACK_1_SLOW_DOWN = 0.8f, COOLDOWN_FOR_HIT_ANIMATION = 6, MIN_HIT_BUFF_TIME = 1, MAX_HIT_BUFF_TIME = 3;
    const float usualClipLength = 2, secondsBetweenWinces = 2.5f;

    /// <summary>
    /// A fighter who is hit is pushed back by a share of his own length, and his head turns aside by some degrees. Both are smaller if he
    /// is heavier than the attacker. While he uses an ability himself he moves less.
    /// </summary>
    const float staggerShare = 0.26f, staggerSeconds = 0.5f, leastStagger = 0.15f, mostStagger = 1.8f, heavyBlow = 1.5f, braced = 0.5f;
    const float flinchDegrees = 38, leastFlinch = 0.5f, mostFlinch = 1.15f;

    /// <summary>
    /// He loses at most so much ground, as a share of his length, and wins back so much each second. Otherwise blow after blow would drive
    /// him out of the fight, and his enemies would give up.
    /// </summary>
    const float mostLostGround = 0.7f, regainsPerSecond = 0.04f;
    const int attackAnimations = 2, rolls = 100;

    /// <summary>An attack is over a moment before the end of its animation.</summary>
    const float fadesFor = 0.2f;

    readonly BattleEntity entity;
    readonly float hitAnimationLength = usualClipLength;

    double lastHitTime = Time.SinceSceneLoaded;
    float totalBlockedDamage, bufferedDamage, bufferedHeal, staggersFor, lostGround;
    Vector3 stagger;

    public EntityCombat(BattleEntity entity)
    {
        this.entity = entity;
        if (entity.Dino is not { } dino || entity.Animator is not { } animator) return;

        hitAnimationLength = LengthOf("being hit");
        float bite = LengthOf("Attack 1") / ATTACK_1_SLOW_DOWN, tail = LengthOf("Attack 2");
        (SlowToFastAttackRatio, ShortestAttack) = (tail / bite, MathF.Min(bite, tail) - fadesFor);

        float LengthOf(string clip) =>
            animator.Clips.FirstOrDefault(c => c.Name.Equals($"{dino.species} {clip}", StringComparison.OrdinalIgnoreCase))?.Seconds ?? usualClipLength;
    }

    /// <summary>How much longer the attack with the tail takes than the bite. Its damage is higher by the same factor.</summary>
    public float SlowToFastAttackRatio { get; } = 1;

    /// <summary>Seconds.</summary>
    public float ShortestAttack { get; } = usualClipLength;

    public BattleEntity? LastAttackedBy { get => field.Alive(); private set; }

    public void UseAbility(Ability ability, BattleEntity? target)
    {
        if (ability is BasicAttack) UseBasicAttack(target);
        else UseSpell(ability, target);
        entity.SetInCombat(true);
    }

    public void UseSpell(Ability spell, BattleEntity? target)
    {
        var packet = entity.Net!.BuildAbilityPacket(target, spell);
        if (NetworkRoomInfo.IsStoryRoom) entity.CastAbility(target, packet);
        else entity.Net!.PushCastSpell(packet);
    }

    /// <summary>Chooses the animation and the random roll here and sends both, so that all games come to the same result.</summary>
    public void UseBasicAttack(BattleEntity? target)
    {
        var packet = entity.Net!.BuildBasicAttackPacket(target, RandomAttackAnim(), Chance.Range(0, rolls), entity.BasicAttack.Alive() is { IsHeavy: true });
        if (NetworkRoomInfo.IsStoryRoom) entity.CastBasicAttack(target, packet);
        else entity.Net!.PushCastBasicAttack(packet);
        entity.SetInCombat(true);
    }

    public static int RandomAttackAnim() => Chance.Range(0, attackAnimations);

    /// <summary>A dead fighter takes no damage, or it would be subtracted after he was revived.</summary>
    public void BufferDamage(BattleEntity? source, float damage)
    {
        if (entity.IsDead || entity.IsCarried) return;
        if (Debug.isDebugBuild && DevConsole.PlayerIsInvincible && (entity.IsLocalPlayer || entity.IsLocalMount)) return;

        LastAttackedBy = source;
        bufferedDamage += damage;
    }

    /// <summary>Reduces the damage of this frame, or of the next frame with any damage.</summary>
    public void Block(float damage)
    {
        if (!entity.IsDead) totalBlockedDamage += damage;
    }

    public void Heal(float heal)
    {
        if (!entity.IsDead) bufferedHeal += heal;
    }

    /// <summary>Plays the animation of a hit, but not for every hit. Only dinosaurs that the game controls are interrupted by it.</summary>
    public void OnBasicAttackReceived(BattleEntity source, BasicAttack attack)
    {
        BufferDamage(source, attack.Damage);
        if (!attack.WasBlocked && !entity.IsDead && !entity.IsCarried) Stagger(source, attack.WayThrough(entity), attack.IsHeavy ? heavyBlow : 1);
        float pause = entity.IsAIControlled ? COOLDOWN_FOR_HIT_ANIMATION : secondsBetweenWinces;
        if (attack.WasBlocked || entity.IsDead || entity.IsProcessingAbility || Time.SinceSceneLoaded <= lastHitTime + pause) return;

        lastHitTime = Time.SinceSceneLoaded;
        if (!entity.IsAIControlled)
        {
            if (entity.IsDino && !entity.HasBuff(Buff.Invincibility)) entity.Animator?.SetTrigger(AnimationManager.HIT);
            return;
        }
        entity.ApplyBuff(Buff.Hit, Math.Clamp(hitAnimationLength, MIN_HIT_BUFF_TIME, MAX_HIT_BUFF_TIME));
    }

    /// <summary>
    /// Shows that he was hit hard by a spell: he gives way, and his body stops for a moment. It interrupts nothing.
    /// </summary>
    /// <param name="force">1 for a bite.</param>
    public void Reel(BattleEntity source, Vector3 way, float force)
    {
        if (entity.IsDead || entity.IsCarried) return;

        Stagger(source, way, force);
        if (!entity.IsProcessingAbility) entity.Animator?.SetTrigger(AnimationManager.HIT);
        entity.Object.Get<HitPause>()?.Begin();
    }

    public void Tick()
    {
        if (staggersFor > 0) GiveWay();
        lostGround = MathF.Max(0, lostGround - regainsPerSecond * Time.Delta);
        if (bufferedDamage == 0 && bufferedHeal == 0) return;

        entity.SetHP(entity.GetHP() + bufferedHeal - MathF.Max(0, bufferedDamage - totalBlockedDamage));
        totalBlockedDamage = bufferedDamage = bufferedHeal = 0;
    }

    /// <summary>For a new life, or another kind of play: what has struck him since the last frame, or is still on its way, belongs to the old one.</summary>
    public void Forget()
    {
        totalBlockedDamage = bufferedDamage = bufferedHeal = 0;
        BegunAt = Net.ServiceTime;
    }

    /// <summary>By the service's clock.</summary>
    public double BegunAt { get; private set; }

    /// <summary>Every game plays the movement of the head, but only the owner's game pushes him back.</summary>
    void Stagger(BattleEntity source, Vector3 way, float force)
    {
        var (own, his) = (Footprint.Of(entity.Object), Footprint.Of(source.Object));
        float ratio = own.Radius > 0 ? his.Length * his.Radius / (own.Length * own.Radius) : 1;
        entity.Animator?.Flinch(way * (flinchDegrees * Math.Clamp(MathF.Sqrt(ratio) * force, leastFlinch, mostFlinch)));
        if (!entity.IsLocalEntity) return;

        float weight = Math.Clamp(ratio, leastStagger, mostStagger) * force * (entity.IsProcessingAbility ? braced : 1);
        float share = MathF.Min(staggerShare * weight, mostLostGround - lostGround);
        lostGround += share;
        stagger = way * (own.Length * share);
        staggersFor = staggerSeconds;
    }

    /// <summary>Pushes him back a little further, slower with each frame.</summary>
    void GiveWay()
    {
        float before = staggersFor / staggerSeconds;
        staggersFor = MathF.Max(0, staggersFor - Time.Delta);
        float left = staggersFor / staggerSeconds;
        var way = stagger * (before * before - left * left);
        if (entity.SteeredPawn is { } pawn) pawn.Shove(way);
        else if (entity.Object.Get<NavAgent>() is { IsOnMesh: true } agent) agent.Move(way);
    }
}
