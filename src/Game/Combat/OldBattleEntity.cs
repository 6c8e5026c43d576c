namespace PexloGames;

/// <summary>What everybody who can fight has: stats and health, attackers, a death and a way back.</summary>
[Unfinished("has no health bar, and others do not hear of its death")]
public abstract class OldBattleEntity : Component, IBattleable
{
    readonly List<SceneObject> targetterList = [];

    IBattleable? battleable;

    public float overlayYOffset;
    public AudioClip? healSound;

    public event Action? OnDestroyedEvent;
    public event Action<float>? SendPvPApplyHealing;
    public event Action? SendPvPPlayerRespawn, InCombatSetToTrue, OnHealthChanged;
    public event Action<bool>? OnInCombatChanged;
    public event Action<BattleEntity>? OnDeath;

    public Stats Stats => battleable!.Stats;
    public Stats CurrentStats => battleable!.CurrentStats;
    public float CurrentHealth { get => battleable!.CurrentHealth; set => battleable!.CurrentHealth = value; }
    public Action? OnCurrentHealthChanged { get => battleable!.OnCurrentHealthChanged; set => battleable!.OnCurrentHealthChanged = value; }
    public Action? OnChanged { get => battleable!.OnChanged; set => battleable!.OnChanged = value; }

    /// <summary>Who dealt the last deadly blow.</summary>
    public BattleEntity? lastKilledBy { get => field.Alive(); private set; }

    public bool IsInvincible { get; set; }
    public virtual bool IsDead => IsInitialised && CurrentHealth <= 0;
    public bool IsInitialised => battleable is not null;
    public bool InCombat { get; private set; }
    public bool IsBeingTargetted => targetterList.Exists(targetter => targetter.IsAlive);
    public bool PvPEventsSubscribed => SendPvPApplyHealing is not null && SendPvPPlayerRespawn is not null && InCombatSetToTrue is not null;

    public virtual void Initialize(IBattleable battleable, JoyPawn? joypawn) => this.battleable = battleable;
    public virtual void ApplyHealing(float health, bool showParticleAndSound, bool sendPvPUpdate) => CurrentHealth += health;
    public virtual void UpdateCurrentHealth(float newHealth) => CurrentHealth = newHealth;
    public virtual void Revive(float health) => ApplyHealing(health, false, false);

    public virtual void Die(BattleEntity? attacker, int deathReason)
    {
        lastKilledBy = attacker;
        CurrentHealth = 0;
        OnDeath?.Invoke((BattleEntity)this);
    }

    public void AddTargetter(SceneObject transform) { }
    public void RemoveTarget(SceneObject target) { }
    public void SetInCombat(bool inCombat) => InCombat = inCombat;
    public virtual void ToggleOverlay(bool isActive) { }
    public virtual void Cleanup() { }

    void RaiseAll()
    {
        OnDestroyedEvent?.Invoke();
        OnHealthChanged?.Invoke();
        OnInCombatChanged?.Invoke(InCombat);
    }
}
