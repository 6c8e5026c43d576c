namespace PexloGames;

/// <summary>The base of all fighters: stats, health, the bar above the head, attackers, defeat and revival.</summary>
public abstract class OldBattleEntity : Component, IBattleable
{
    public Template? battleEntityOverlayPrefab;

    /// <summary>The height of the signs over it while somebody sits on its back.</summary>
    public float overlayYOffset;
    public AudioClip? healSound;

    readonly Fight fight = new();

    IBattleable? battleable;
    Animator? anim;
    NetView? netView_;
    bool isChangingHealth;

    /// <summary>Raised with the requested amount, even if the health was nearly full.</summary>
    public Signal<float> SendPvPApplyHealing { get; } = new();
    public Signal SendPvPPlayerRespawn { get; } = new();

    /// <summary>Raised repeatedly during a fight. <see cref="OnInCombatChanged"/> is raised only at its beginning and end.</summary>
    public Signal InCombatSetToTrue => fight.GoesOn;
    public Signal<bool> OnInCombatChanged => fight.Changed;
    public Signal OnHealthChanged { get; } = new();
    public Signal<BattleEntity> OnDeath { get; } = new();
    public Signal OnEntityDestroyed { get; } = new();

    protected OldBattleEntity() => Hear(OnInCombatChanged, on => Animator?.SetBool(AnimationManager.IN_COMBAT, on));

    public Stats Stats => battleable!.Stats;
    public Stats CurrentStats => battleable!.CurrentStats;

    public float CurrentHealth
    {
        get => battleable!.CurrentHealth;
        set => battleable!.CurrentHealth = value;
    }

    public Signal OnCurrentHealthChanged => battleable!.OnCurrentHealthChanged;
    public Signal OnChanged => battleable!.OnChanged;

    /// <summary>The fighter who dealt the last deadly blow.</summary>
    public BattleEntity? lastKilledBy { get => field.Alive(); private set; }

    /// <summary>The ID of his network view, or 0 without one. It stays when he is gone. Null if nobody dealt a deadly blow.</summary>
    public int? lastKillersViewId { get; private set; }

    /// <summary>The bar above the head. Never null: without one, an empty stand-in is returned.</summary>
    public BattleEntityOverlay Overlay { get => field.Alive() ?? MockBattleEntityOverlay.Instance; private set; } = null!;

    /// <summary>The pawn that moves the character, if the local player controls it.</summary>
    public JoyPawn? JoyPawn { get => field.Alive(); private set; }

    public NetView? NetView => netView_ = netView_.Alive() ?? Object.Get<NetView>();
    public Animator? Animator => anim = anim.Alive() ?? Object.Get<Animator>();
    public bool IsInvincible { get; set; }
    public bool IsInitialised => battleable is not null;
    public virtual bool IsDead => HasNoHealth;
    public bool InCombat => fight.IsOn;
    public bool IsBeingTargetted => fight.HasAttackers;
    public bool StillStrikes => fight.StillStrikes;
    public SceneObject? NearestTargetter => fight.NearestTo(Object.Position);
    public bool PvPEventsSubscribed => SendPvPApplyHealing.IsHeard && SendPvPPlayerRespawn.IsHeard && fight.IsHeard;

    protected bool HasNoHealth => IsInitialised && CurrentHealth <= 0;

    /// <summary>Sets the animator of a rider, which belongs to another object.</summary>
    public void SetAnimator(Animator animator) => anim = animator;

    public void Initialize(IBattleable battleable, JoyPawn? joypawn) => Initialize(battleable, null, joypawn, false);

    /// <summary>Called twice for another player's fighter: when it is created, and when its data has arrived.</summary>
    public virtual void Initialize(IBattleable battleable, Dino? dino, JoyPawn? joypawn, bool showOverlay = true)
    {
        Cleanup();
        this.battleable = battleable;
        if (dino is not null)
        {
            SpawnBattleEntityOverlay(dino);
            ToggleOverlay(showOverlay);
        }
        Hear(battleable.OnCurrentHealthChanged, RaiseOnHealthChanged);
        Hear(battleable.OnCurrentHealthChanged, ShowHealthChangedElsewhere);
        Hear(battleable.OnChanged, UpdateHealthOverlay);
        JoyPawn = joypawn;
    }

    /// <summary>In matches only the owner's game changes the health of those that others see.</summary>
    public void ApplyHealing(float health, bool showParticleAndSound, bool sendPvPUpdate)
    {
        if (NetworkRoomInfo.IsStoryRoom || NetView is null or { IsMine: true }) UpdateCurrentHealth(Math.Clamp(CurrentHealth + health, 0, Stats.TotalHealth));
        if (showParticleAndSound)
        {
            ParticleManager.Instance?.SpawnParticle(ParticleEffects.Heal, Object.Position, 0);
            if (healSound is not null) SoundManager.Instance?.PlayOnce(healSound, 1);
        }
        if (sendPvPUpdate) SendPvPApplyHealing.Raise(health);
    }

    public void UpdateCurrentHealth(float newHealth)
    {
        isChangingHealth = true;
        CurrentHealth = newHealth;
        isChangingHealth = false;
        Overlay.SetHealthBar(newHealth, Stats.TotalHealth, instantly: false);
    }

    public virtual void Revive(float health)
    {
        Overlay.Switch(true);
        ApplyHealing(health, false, false);
        if (Animator is { } animator)
        {
            animator.SetBool(AnimationManager.FLYING, false);
            animator.ResetTrigger(AnimationManager.HIT);
            animator.SetBool(AnimationManager.DEAD, false);
        }
        SendPvPPlayerRespawn.Raise();
    }

    /// <param name="deathReason">One of <see cref="DeathReason"/>.</param>
    public void Die(BattleEntity? attacker, int deathReason)
    {
        ToggleOverlay(false);
        Animator?.SetBool(AnimationManager.DEAD, true);
        SetInCombat(false);
        lastKilledBy = attacker;
        lastKillersViewId = attacker is null ? null : attacker.NetView?.ViewId ?? 0;
        CurrentHealth = 0;
        if (!NetworkRoomInfo.IsStoryRoom) TellInChat(attacker, deathReason);
        if (attacker is not null && Object.Get<Dino>() is { IsCaptured: false } dino && Game.LocalDinoBattleEntity == attacker) Game.LocalRider?.DefeatedDino(dino);
        fight.ForgetAttackers();
        OnDeath.Raise((BattleEntity)this);
    }

    public void SetInCombat(bool inCombat)
    {
        if (inCombat) fight.GoOn();
        else fight.End();
    }

    public void AddTargetter(SceneObject transform)
    {
        fight.Add(transform);
        if (JoyPawn is { } pawn) pawn.JoyMovementStyle = MovementStyle.RUNNING;
    }

    public void RemoveTarget(SceneObject target) => fight.Remove(target);

    protected void LeaveCombatWhenAlone() => fight.Tick();

    public void RaiseOnHealthChanged() => OnHealthChanged.Raise();

    public void ToggleOverlay(bool isActive) => Overlay.ToggleVisibility(isActive);

    /// <summary>Stops following the record that holds the health.</summary>
    public void Cleanup()
    {
        if (battleable is null) return;

        Unhear(battleable.OnChanged, UpdateHealthOverlay);
        Unhear(battleable.OnCurrentHealthChanged, RaiseOnHealthChanged);
        Unhear(battleable.OnCurrentHealthChanged, ShowHealthChangedElsewhere);
    }

    protected virtual void SpawnBattleEntityOverlay(Dino dino)
    {
        if (battleEntityOverlayPrefab is null || BattleEntityOverlay.SpawnOver((BattleEntity)this, battleEntityOverlayPrefab) is not { } display) return;

        Overlay.Remove();
        Overlay = display;
        display.Initialize(dino);
        if (Object.Get<SurvivalPlayer>() is { } survivor) display.Object.Get<SurvivalPointsUI>()?.Initialize(survivor);
        UpdateHealthOverlay();
        Overlay.ToggleVisibility(false);
    }

    protected override void OnDestroyed()
    {
        Overlay.Remove();
        OnEntityDestroyed.Raise();
    }

    /// <summary>A page of the menu heals a model of the dinosaur that stands outside.</summary>
    void ShowHealthChangedElsewhere()
    {
        if (!isChangingHealth) UpdateHealthOverlay();
    }

    void UpdateHealthOverlay() => Overlay.SetHealthBar(CurrentHealth, CurrentStats.TotalHealth, instantly: true);

    void TellInChat(BattleEntity? attacker, int deathReason)
    {
        if (attacker?.NetView?.Owner is not { } killer || NetView?.Owner is not { } killed || Chat.Instance is not { } chat) return;

        bool isOwnDoing = NetworkRoomInfo.IsSurvivalRoom && attacker == this;
        if (isOwnDoing && deathReason == DeathReason.Hunger) chat.AddSurvivalDiedOfHungerMessage(killed);
        else if (isOwnDoing && deathReason == DeathReason.Thirst) chat.AddSurvivalDiedOfThirstMessage(killed);
        else chat.AddKilledMessage(killer, killed);
    }
}
