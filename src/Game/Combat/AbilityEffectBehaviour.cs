namespace PexloGames;

/// <summary>Something to be seen between two fighters. It ends with the one it is about.</summary>
public class AbilityEffectBehaviour : Component
{
    BattleEntity? targetEntity { get => field.Alive(); set; }
    float effectDuration;

    /// <summary>Without a duration it stays until somebody ends it.</summary>
    public virtual void Init(BattleEntity target, Renderer? casterRenderer, Renderer? targetRenderer, float effectDuration)
    {
        LeaveTarget();
        (targetEntity, this.effectDuration) = (target, effectDuration);
        target.OnDeath += HandleTargetDeath;
        target.OnEntityDestroyed += EarlyDestroy;
    }

    public virtual void PreCast() { }

    public virtual void Play(bool shouldDoCameraShake) { }

    /// <summary>Before its time.</summary>
    public virtual void EarlyDestroy() => Tweens.Kill(Id);

    protected override void OnStarted()
    {
        if (effectDuration > 0) Objects.Destroy(Object, 2 * effectDuration);
    }

    protected override void OnDestroyed()
    {
        LeaveTarget();
        Tweens.Kill(Id);
    }

    void HandleTargetDeath(BattleEntity dead)
    {
        dead.OnDeath -= HandleTargetDeath;
        EarlyDestroy();
    }

    void LeaveTarget()
    {
        targetEntity?.OnDeath -= HandleTargetDeath;
        targetEntity?.OnEntityDestroyed -= EarlyDestroy;
    }
}
