namespace PexloGames.Abilities;

public enum CastType { Self, Target }

/// <summary>When a spell takes its stamina: at the beginning, or at the hit.</summary>
public enum StaminaUsePoint { Start, CastingFrame }

/// <summary>
/// An ability that is cast. Each spell has two instances: the owner's one counts the cooldown, and the other runs the casts. That one
/// is disabled at the end, which also stops its routines.
/// </summary>
public abstract class Ability : AbilityBase
{
    readonly List<SceneObject> shownEffects = [];
    readonly List<BattleEntity> carried = [];

    /// <summary>By the service's clock, in the game of whoever steers the caster.</summary>
    double begunAt;

    /// <summary>True after the hit. Whoever roars or bites while his spell goes on does not cast it again.</summary>
    bool hasHit;

    /// <summary>The target of the current or last cast.</summary>
    public BattleEntity? Target { get => field.Alive(); private set; }

    public BattleEntity Caster => entity;
    public float TimeRemaining { get; set; }

    /// <summary>True if the cast ends with its time and not with the animation, also if the player forgets the spell meanwhile.</summary>
    public bool IsTimed { get; private set; }

    public abstract CastType CastType { get; }

    /// <summary>Seconds. With 0 the cast lasts as long as the animation.</summary>
    public virtual float Duration => 0;
    public virtual float Cooldown => 1;

    /// <summary>The least seconds between this cast and the next one.</summary>
    public virtual float Pause => Cooldown;

    /// <summary>As a share of full stamina.</summary>
    public virtual float StaminaCost => IsSuper ? 0.95f : 0;
    public virtual StaminaUsePoint StaminaUsePoint => StaminaUsePoint.Start;

    /// <summary>True if the dinosaur can use its basic attack during the cast.</summary>
    public virtual bool Channeling => false;

    /// <summary>True while a cast has done its work and only runs on. Outside a fight nobody waits for its end.</summary>
    public virtual bool RunsOn => false;

    /// <summary>True if dinosaurs with an AI can cast it.</summary>
    public virtual bool IsCastableByAI => false;

    /// <summary>Decided in the caster's game and sent to the others.</summary>
    public virtual bool SpellSucceeded() => true;

    public void Perform(BattleEntity? target, AbilityPacket packet)
    {
        PrePerform(target);
        OnBegin(packet);
        SpawnAttackAuraEffect();
    }

    public void ReduceTimeRemaining() => TimeRemaining = MathF.Max(0, TimeRemaining - Time.Delta);

    /// <summary>Called at the moment of the hit in the animation.</summary>
    public void TriggerReachedCastingFrame()
    {
        if (hasHit) return;

        hasHit = true;
        if (StaminaUsePoint == StaminaUsePoint.CastingFrame) Caster.Stamina -= StaminaCost;
        OnReachedCastingFrame();
    }

    /// <summary>
    /// Another player does the next thing already: after a line has stood still, much comes at once. What had hit in his game by then hits now.
    /// </summary>
    public void CatchUp()
    {
        if (!Caster.IsLocalEntity && Net.SentAt >= begunAt + SecondsToHit) HitNow();
    }

    /// <summary>The least seconds from the beginning until it hits.</summary>
    protected virtual float SecondsToHit => Caster.AsBlockable.GetAttackAnimCastingFrame(0);

    protected virtual void HitNow() => TriggerReachedCastingFrame();

    public void TriggerComplete()
    {
        foreach (var effect in shownEffects) Objects.Destroy(effect);
        shownEffects.Clear();
        OnComplete();
    }

    /// <summary>Called when a way through the air is over or breaks off.</summary>
    protected virtual void PutDown(BattleEntity whom)
    {
        if (SafeGround.Near(whom.Position) is { } ground) whom.Position = ground;
    }

    /// <summary>
    /// Takes the caster or somebody else off his feet, so that nobody steers him. The spell moves him as long as it <see cref="Carries"/> him:
    /// until it lets him go, the cast ends, another spell takes him, or he is put elsewhere.
    /// </summary>
    protected void Carry(BattleEntity whom)
    {
        whom.Carrier = this;
        carried.Add(whom);
    }

    protected bool Carries(BattleEntity whom) => carried.Contains(whom);

    public void LetGo(BattleEntity whom)
    {
        if (!carried.Remove(whom) || !whom.IsAlive) return;

        whom.Carrier = null;
        PutDown(whom);
    }

    protected override void OnDisabled()
    {
        while (carried.Count > 0) LetGo(carried[^1]);
    }

    protected virtual void OnBegin(AbilityPacket packet) { }
    protected virtual void OnReachedCastingFrame() { }
    protected virtual void OnComplete() { }

    protected void PrePerform(BattleEntity? target)
    {
        Target = target;
        begunAt = Net.SentAt;
        hasHit = false;
        TimeRemaining = Duration;
        IsTimed = TimeRemaining > 0;
        if (StaminaUsePoint == StaminaUsePoint.Start) Caster.Stamina -= StaminaCost;
        if (activateAbilitySound is { } sound) SoundManager.Instance?.PlayOnce(sound, Caster.Object.Get<AudioSource>(), 1, 1);
    }

    /// <summary>Shows an effect that follows a part of the body until the cast is over, which a defeat can end early.</summary>
    protected SceneObject? ShowWhileCasting(Template? effect, SceneObject on, Vector3 direction = default)
    {
        if (SpawnEffectFacing(effect, on, direction, Duration) is not { } shown) return null;

        shownEffects.Add(shown);
        return shown;
    }

    /// <summary>Shows an effect on the part of the body that attacks.</summary>
    protected void SpawnAttackAuraEffect()
    {
        if (CastType == CastType.Self || Caster.Animator is not { } animator) return;

        int attack = animator.GetInt(AnimationManager.PARAM_INDEX_ATTACKING);
        float speed = animator.GetFloat(AnimationManager.ATTACK_SPEED_MULT);
        Caster.ShowFX(EntityFX.EffectType.AttackAura, Caster.RigPoint(attack == 0 ? Point.Mouth : Point.TailTip),
            Caster.AsBlockable.GetAttackAnimCastingFrame(attack) / speed);
    }

    /// <summary>0 is the attack with the head, 1 the one with the tail.</summary>
    protected void PlayAttack(int animation)
    {
        Caster.Animator?.SetInt(AnimationManager.PARAM_INDEX_ATTACKING, animation);
        Caster.Animator?.SetBool(AnimationManager.ATTACKING, true);
    }

    protected void PlayRoar() => Caster.Animator?.SetTrigger(AnimationManager.SELFCASTING);
}
