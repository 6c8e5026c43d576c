/*
 * Keeps the seconds left for each Buff in one array; a buff is active while its entry is above 0.
 * ApplyBuff raises an entry, Tick counts all of them down, and Show then carries the result over
 * to the animator, the steered pawn and the effects. OnTick is separate from this countdown and
 * applies the slow damage and healing. Movement is changed only for a local entity with a pawn.
 */
namespace PexloGames;

/// <summary>The buffs of a fighter: their remaining time and their effect on movement and look.</summary>
public sealed class EntityStatus
{
    const float SLOW_SPEED_BUFF = 0.66f, HASTE_SPEED_BUFF = 1.33f, bleedShare = 0.01f, stunMessageScale = 2;

    static readonly int buffCount = Enum.GetValues<Buff>().Length;

    readonly BattleEntity entity;
    /// <summary>
    /// Indexed by the number of the Buff, so the enum's values have to run from 0 without gaps.
    /// </summary>
    readonly float[] secondsLeft = new float[buffCount];
    readonly StunRenderEffect stunRenderEffect;
    readonly SceneObject? stunEffect, invincibleEffect;

    /// <summary>
    /// The effects are copied onto the entity's object and placed at its centre here, so the entity
    /// must already be able to supply both.
    /// </summary>
    public EntityStatus(BattleEntity entity)
    {
        this.entity = entity;
        stunRenderEffect = new StunRenderEffect(entity);
        stunEffect = AddEffect("Abilities/Effects/Stun");
        invincibleEffect = AddEffect("Abilities/Effects/Invincibility");
    }

    public bool HasBuff(Buff buff) => secondsLeft[(int)buff] > 0;
    public float BuffTimeRemaining(Buff buff) => secondsLeft[(int)buff];

    /// <summary>A new buff never shortens one that is active.</summary>
    public void ApplyBuff(Buff buff, float time)
    {
        if (entity.IsDead) return;
        // Stands before the check for invincibility, so an invincible fighter is halted too,
        // though no time is recorded for him.
        if (buff == Buff.FreezeCasting) Freeze();
        // Refuses every buff while it lasts, even a second Invincibility, which therefore cannot
        // extend the first.
        if (HasBuff(Buff.Invincibility)) return;

        if (buff is Buff.Stun or Buff.Hit) entity.Animator?.SetTrigger(AnimationManager.HIT);
        // Only the beginning of a stun is announced; one that is merely prolonged is not.
        if (buff == Buff.Stun && !HasBuff(Buff.Stun) && !entity.IsLocalPlayer) entity.Overlay?.SpawnMessageOverlay("STUNNED", new Colour(0, 1, 1), stunMessageScale);
        // With 3 seconds left, a new buff of 1 second changes nothing, and one of 5 seconds sets
        // 5. Times are not added up.
        secondsLeft[(int)buff] = MathF.Max(BuffTimeRemaining(buff), time);
    }

    public void Tick()
    {
        for (int i = 0; i < buffCount; i++) secondsLeft[i] = MathF.Max(0, secondsLeft[i] - Time.Delta);
        Show();
    }

    /// <summary>Called every ten seconds.</summary>
    public void OnTick()
    {
        if (HasBuff(Buff.Bleed)) entity.ApplyDamage(entity, MathF.Round(bleedShare * entity.GetMaxHP()));
        // The buff's amount is a factor, of which only the part above 1 heals: 1.05 gives 100 to a
        // fighter with 2000 health at most.
        if (entity.HasCompanionBuff(CompanionBuff.Healing)) entity.Heal(MathF.Round(entity.GetMaxHP() * (entity.CompanionBuffAmount(CompanionBuff.Healing) - 1)));
    }

    public void OnDead()
    {
        // The times have to be cleared before Show, which reads them to switch off the stun and
        // the effects.
        ResetBuffs();
        Show();
    }

    public void ResetBuffs() => Array.Clear(secondsLeft);

    void Show()
    {
        // A living fighter who is being carried counts as frozen even without the buff.
        bool isStunned = HasBuff(Buff.Stun), isFrozen = HasBuff(Buff.FreezeCasting) || !entity.IsDead && entity.Carrier is not null;
        entity.Animator?.SetBool(AnimationManager.STUNNED, isStunned);
        if (isStunned) entity.Animator?.ResetTrigger(AnimationManager.HIT); // or he would wince when he comes round
        if (entity.IsLocalEntity && entity.SteeredPawn is { } pawn)
        {
            // During a stun the pawn keeps its last speed factor; the Stunned flag below is set
            // instead.
            if (!isStunned) pawn.SpeedBuff = SpeedFactor;
            pawn.Stunned = isStunned || isFrozen;
            pawn.Enabled = !isFrozen;
        }
        stunEffect.Alive()?.ActiveSelf = isStunned;
        invincibleEffect.Alive()?.ActiveSelf = HasBuff(Buff.Invincibility);
        stunRenderEffect.SetEnabled(isStunned);
    }

    /// <summary>With everything that makes him faster.</summary>
    public float HighestSpeedFactor => entity.CompanionBuffAmount(CompanionBuff.SpeedBoost) * HASTE_SPEED_BUFF;

    /// <summary>
    /// Haste and slow do not cancel out but multiply: together they give 1.33 * 0.66, or about
    /// 0.88.
    /// </summary>
    float SpeedFactor => entity.CompanionBuffAmount(CompanionBuff.SpeedBoost)
                         * (HasBuff(Buff.Haste) ? HASTE_SPEED_BUFF : 1) * (HasBuff(Buff.Slow) ? SLOW_SPEED_BUFF : 1);

    /// <summary>
    /// Takes hold at once instead of at the next Tick. The animation is stopped for any fighter,
    /// the pawn only for the local player's; Show enables the pawn again when he is no longer
    /// frozen.
    /// </summary>
    void Freeze()
    {
        if (entity.Animator is { } animator)
        {
            animator.SetFloat(AnimationManager.VELX, 0);
            animator.SetFloat(AnimationManager.VELY, 0);
            animator.SetBool(AnimationManager.MOVING, false);
            animator.SetBool(AnimationManager.ATTACKING, false);
        }
        if (!entity.IsLocalPlayer || entity.SteeredPawn is not { } pawn) return;

        pawn.StopMoving();
        pawn.Enabled = false;
    }

    /// <summary>
    /// Returns null if there is no template, and Show then passes over the effect. The copy starts
    /// inactive until Show finds its buff.
    /// </summary>
    SceneObject? AddEffect(string path)
    {
        if (Assets.Template(path) is not { } template) return null;

        var effect = Objects.Copy(template, entity.Object);
        effect.Position = entity.RigPoint(Point.Center).Position;
        effect.ActiveSelf = false;
        return effect;
    }
}
