namespace PexloGames.Abilities;

public enum CastType { Self, Target }

/// <summary>When a spell takes its strength: as soon as it begins, or when the blow falls.</summary>
public enum StaminaUsePoint { Start, CastingFrame }

/// <summary>
/// An ability that is cast. Its owner's own one only counts the cooldown; each cast runs on a second one, which is switched off when
/// the cast is over, and everything that it still does ends with it.
/// </summary>
public abstract class Ability : AbilityBase
{
    /// <summary>Whom the present or last cast is meant for.</summary>
    public BattleEntity? Target { get => field.Alive(); private set; }

    public BattleEntity Caster => entity;
    public float TimeRemaining { get; set; }

    public abstract CastType CastType { get; }

    /// <summary>In seconds. With 0 the cast lasts as long as the animation.</summary>
    public virtual float Duration => 0;
    public virtual float Cooldown => 1;

    /// <summary>As a share of full stamina.</summary>
    public virtual float StaminaCost => IsSuper ? 0.95f : 0;
    public virtual StaminaUsePoint StaminaUsePoint => StaminaUsePoint.Start;

    /// <summary>The dinosaur can strike while it lasts.</summary>
    public virtual bool Channeling => false;

    /// <summary>Dinosaurs that fight by themselves use it too.</summary>
    public virtual bool IsCastableByAI => false;

    /// <summary>The caster's game decides, and tells all others.</summary>
    public virtual bool SpellSucceeded() => true;

    public void Perform(BattleEntity? target, AbilityPacket packet)
    {
        PrePerform(target);
        OnBegin(packet);
        SpawnAttackAuraEffect();
    }

    public void ReduceTimeRemaining() => TimeRemaining = MathF.Max(0, TimeRemaining - Time.Delta);

    /// <summary>The clip has come to the frame in which the blow falls.</summary>
    public void TriggerReachedCastingFrame()
    {
        if (StaminaUsePoint == StaminaUsePoint.CastingFrame) Caster.Stamina -= StaminaCost;
        OnReachedCastingFrame();
    }

    public void TriggerComplete() => OnComplete();

    protected virtual void OnBegin(AbilityPacket packet) { }
    protected virtual void OnReachedCastingFrame() { }
    protected virtual void OnComplete() { }

    protected void PrePerform(BattleEntity? target)
    {
        Target = target;
        TimeRemaining = Duration;
        if (StaminaUsePoint == StaminaUsePoint.Start) Caster.Stamina -= StaminaCost;
        if (activateAbilitySound is { } sound) SoundManager.Instance?.PlayOnce(sound, Caster.Object.Get<AudioSource>(), 1, 1);
    }

    /// <summary>Gleams on the part of the body that is about to strike.</summary>
    protected void SpawnAttackAuraEffect()
    {
        if (CastType == CastType.Self || Caster.Animator is not { } animator) return;

        int attack = animator.GetInt(AnimationManager.PARAM_INDEX_ATTACKING);
        float speed = animator.GetFloat(AnimationManager.ATTACK_SPEED_MULT);
        Caster.ShowFX(EntityFX.EffectType.AttackAura, Caster.RigPoint(attack == 0 ? Point.Mouth : Point.TailTip), Caster.AsBlockable.GetAttackAnimCastingFrame(attack) / speed);
    }

    /// <summary>0 strikes with the head, 1 with the tail.</summary>
    protected void PlayAttack(int animation)
    {
        Caster.Animator?.SetInt(AnimationManager.PARAM_INDEX_ATTACKING, animation);
        Caster.Animator?.SetBool(AnimationManager.ATTACKING, true);
    }

    protected void PlayRoar() => Caster.Animator?.SetTrigger(AnimationManager.SELFCASTING);
}
