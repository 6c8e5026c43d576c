namespace PexloGames;

/// <summary>What everybody who can fight has: stats and health, a bar over the head, attackers, a death and a way back.</summary>
public abstract class OldBattleEntity : Component, IBattleable
{
    /// <summary>Seconds after which a fight is over that nobody else takes part in.</summary>
    const float calmAfter = 5;

    public Template? battleEntityOverlayPrefab;
    public float overlayYOffset;
    public AudioClip? healSound;

    readonly List<SceneObject> targetterList = [];

    IBattleable? battleable;
    Animator? anim;
    NetView? netView_;
    double foughtLast;

    /// <summary>Carries the amount that was asked for, not what there was room for.</summary>
    public event Action<float>? SendPvPApplyHealing;
    public event Action? SendPvPPlayerRespawn;

    /// <summary>Raised again and again while he fights; <see cref="OnInCombatChanged"/> only at the beginning and the end.</summary>
    public event Action? InCombatSetToTrue;
    public event Action<bool>? OnInCombatChanged;
    public event Action? OnHealthChanged;
    public event Action<BattleEntity>? OnDeath;
    public event Action? OnEntityDestroyed;

    public Stats Stats => battleable!.Stats;
    public Stats CurrentStats => battleable!.CurrentStats;

    public float CurrentHealth
    {
        get => battleable!.CurrentHealth;
        set => battleable!.CurrentHealth = value;
    }

    public Action? OnCurrentHealthChanged
    {
        get => battleable!.OnCurrentHealthChanged;
        set => battleable!.OnCurrentHealthChanged = value;
    }

    public Action? OnChanged
    {
        get => battleable!.OnChanged;
        set => battleable!.OnChanged = value;
    }

    /// <summary>Who dealt the last deadly blow.</summary>
    public BattleEntity? lastKilledBy { get => field.Alive(); private set; }

    /// <summary>The bar over the head. There always is one, if only one that shows nothing.</summary>
    public BattleEntityOverlay Overlay { get => field.Alive() ?? MockBattleEntityOverlay.Instance; private set; } = null!;

    /// <summary>Who steers this character, while the local player does.</summary>
    public JoyPawn? JoyPawn { get => field.Alive(); private set; }

    public NetView? NetView => netView_ = netView_.Alive() ?? Object.Get<NetView>();
    public Animator? Animator => anim = anim.Alive() ?? Object.Get<Animator>();
    public bool IsInvincible { get; set; }
    public bool IsInitialised => battleable is not null;
    public virtual bool IsDead => HasNoHealth;
    public bool InCombat { get; private set; }
    public bool IsBeingTargetted => targetterList.Exists(targetter => targetter.IsAlive);
    public bool PvPEventsSubscribed => SendPvPApplyHealing is not null && SendPvPPlayerRespawn is not null && InCombatSetToTrue is not null;

    protected bool HasNoHealth => IsInitialised && CurrentHealth <= 0;

    /// <summary>For a rider, whose animator is another object's.</summary>
    public void SetAnimator(Animator animator) => anim = animator;

    public void Initialize(IBattleable battleable, JoyPawn? joypawn) => Initialize(battleable, null, joypawn, false);

    /// <summary>Called twice for the copy of another player's fighter: when it appears, and when its owner has sent the record.</summary>
    public virtual void Initialize(IBattleable battleable, Dino? dino, JoyPawn? joypawn, bool showOverlay = true)
    {
        Cleanup();
        this.battleable = battleable;
        if (dino is not null)
        {
            SpawnBattleEntityOverlay(dino);
            ToggleOverlay(showOverlay);
        }
        battleable.OnCurrentHealthChanged += RaiseOnHealthChanged;
        battleable.OnChanged += UpdateHealthOverlay;
        JoyPawn = joypawn;
    }

    /// <summary>What others see of somebody's health in a match is his owner's to tell.</summary>
    public void ApplyHealing(float health, bool showParticleAndSound, bool sendPvPUpdate)
    {
        if (NetworkRoomInfo.IsStoryRoom || NetView is { IsMine: true }) UpdateCurrentHealth(Math.Clamp(CurrentHealth + health, 0, Stats.TotalHealth));
        if (showParticleAndSound)
        {
            ParticleManager.Instance?.SpawnParticle(ParticleEffects.Heal, Object.Position, 0);
            if (healSound is not null) SoundManager.Instance?.PlayOnce(healSound, 1);
        }
        if (sendPvPUpdate) SendPvPApplyHealing?.Invoke(health);
    }

    public void UpdateCurrentHealth(float newHealth)
    {
        CurrentHealth = newHealth;
        Overlay.SetHealthBar(newHealth, Stats.TotalHealth, instantly: false);
    }

    public virtual void Revive(float health)
    {
        Overlay.Object.ActiveSelf = true;
        ApplyHealing(health, false, false);
        if (Animator is { } animator)
        {
            animator.SetBool(AnimationManager.FLYING, false);
            animator.ResetTrigger(AnimationManager.HIT);
            animator.SetBool(AnimationManager.DEAD, false);
        }
        SendPvPPlayerRespawn?.Invoke();
    }

    /// <param name="deathReason">-1 for a fight, 0 for hunger, 1 for thirst.</param>
    public void Die(BattleEntity? attacker, int deathReason)
    {
        ToggleOverlay(false);
        Animator?.SetBool(AnimationManager.DEAD, true);
        SetInCombat(false);
        lastKilledBy = attacker;
        CurrentHealth = 0;
        if (!NetworkRoomInfo.IsStoryRoom) TellInChat(attacker, deathReason);
        if (attacker is not null && Object.Get<Dino>() is { IsCaptured: false } dino && Game.LocalDinoBattleEntity == attacker) Game.LocalRider?.DefeatedDino(dino);
        targetterList.Clear();
        OnDeath?.Invoke((BattleEntity)this);
    }

    public void SetInCombat(bool inCombat)
    {
        if (InCombat != inCombat)
        {
            InCombat = inCombat;
            Animator?.SetBool(AnimationManager.IN_COMBAT, inCombat);
            OnInCombatChanged?.Invoke(inCombat);
        }
        if (!InCombat) return;

        foughtLast = Time.SinceStart;
        InCombatSetToTrue?.Invoke();
    }

    /// <summary>The first attacker begins the fight.</summary>
    public void AddTargetter(SceneObject transform)
    {
        ForgetDestroyedTargetters();
        if (targetterList.Count == 0) SetInCombat(true);
        if (!targetterList.Contains(transform)) targetterList.Add(transform);
        if (JoyPawn is { } pawn) pawn.JoyMovementStyle = MovementStyle.RUNNING;
    }

    /// <summary>Without a target left the fight is over.</summary>
    public void RemoveTarget(SceneObject target)
    {
        ForgetDestroyedTargetters();
        targetterList.Remove(target);
        if (targetterList.Count == 0) SetInCombat(false);
    }

    /// <summary>To be called in every frame. A match has its own rule for this.</summary>
    protected void LeaveCombatWhenAlone()
    {
        if (!InCombat || !NetworkRoomInfo.IsStoryRoom) return;

        if (IsBeingTargetted) foughtLast = Time.SinceStart;
        else if (Time.SinceStart > foughtLast + calmAfter) SetInCombat(false);
    }

    public void RaiseOnHealthChanged() => OnHealthChanged?.Invoke();

    public void ToggleOverlay(bool isActive) => Overlay.ToggleVisibility(isActive);

    /// <summary>Stops listening to the one whose health this is.</summary>
    public void Cleanup()
    {
        if (battleable is null) return;

        battleable.OnChanged -= UpdateHealthOverlay;
        battleable.OnCurrentHealthChanged -= RaiseOnHealthChanged;
    }

    protected virtual void SpawnBattleEntityOverlay(Dino dino)
    {
        if (battleEntityOverlayPrefab is null || MainSceneUIManager.Instance?.uiOverlayDisplayer is not { } displayer) return;

        DestroyOverlay();
        var follower = displayer.SpawnUIOverlayForTransform(Object, battleEntityOverlayPrefab, null, overlayYOffset);
        follower.alwaysShow = follower.canShowInMainView = false;
        Overlay = follower.Object.Get<BattleEntityOverlay>()!;
        Overlay.Initialize(dino);
        if (Object.Get<SurvivalPlayer>() is { } survivor) Overlay.Object.Get<SurvivalPointsUI>()?.Initialize(survivor);
        UpdateHealthOverlay();
        Overlay.ToggleVisibility(false);
    }

    protected override void OnDestroyed()
    {
        DestroyOverlay();
        Cleanup();
        OnEntityDestroyed?.Invoke();
    }

    void UpdateHealthOverlay() => Overlay.SetHealthBar(CurrentHealth, CurrentStats.TotalHealth, instantly: true);

    void DestroyOverlay()
    {
        if (Overlay.Object.Get<UIFollowTarget>() is { } follower) MainSceneUIManager.Instance?.uiOverlayDisplayer?.DestroyUIOverlay(follower);
    }

    void ForgetDestroyedTargetters() => targetterList.RemoveAll(targetter => !targetter.IsAlive);

    void TellInChat(BattleEntity? attacker, int deathReason)
    {
        if (attacker?.NetView?.Owner is not { } killer || NetView?.Owner is not { } killed || Chat.Instance is not { } chat) return;

        bool isOwnDoing = NetworkRoomInfo.IsSurvivalRoom && attacker == this;
        if (isOwnDoing && deathReason == 0) chat.AddSurvivalDiedOfHungerMessage(killed);
        else if (isOwnDoing && deathReason == 1) chat.AddSurvivalDiedOfThirstMessage(killed);
        else chat.AddKilledMessage(killer, killed);
    }
}
