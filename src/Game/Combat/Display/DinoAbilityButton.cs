namespace PexloGames;

/// <summary>The button of a spell, with its cooldown and a lock if the spell is not learnt yet.</summary>
public sealed partial class DinoAbilityButton : Component, IPointerListener
{
    /// <summary>Longer than any blow. A press during one counts when it is over.</summary>
    const float secondsToRemember = 3;

    public CooldownSprite cooldownSprite = null!;
    public Sprite iconTexture = null!;
    public Sprite? lockIcon;
    public Label? abilityLabel;

    /// <summary>Shown behind the strongest spell while it can be cast.</summary>
    public ParticleSystem? backgroundParticle;

    /// <summary>Plays when the cooldown has ended.</summary>
    public AudioClip? readySound;

    /// <summary>The spell whose cooldown the player is waiting for.</summary>
    Ability? cooling;

    /// <summary>The index of the spell.</summary>
    public int AbilityIndex { get; set; }

    public Ability? ability { get => field.Alive(); private set; }

    public void SetAbility(Ability ability, bool canBeUsed)
    {
        this.ability = ability;
        if (ability.icon != "") iconTexture.sprite = ability.icon;
        if (abilityLabel.Alive() is { } label) DynamicLocalizedUILabel.On(label).SetTextFromTerm(canBeUsed ? ability.Name : "");
    }

    [ByName]
    public void Toggle(bool on)
    {
        if (on) UIFramework.Instance?.MoveIn(Object);
        else UIFramework.Instance?.MoveOut(Object);
    }

    public void SpawnClickParticleEffect() => Spawn(ParticleEffects.AbilityClickEffect);
    public void SpawnBlockSuccessParticleEffect() => Spawn(ParticleEffects.AbilityBlockSuccess);

    void IPointerListener.OnPress(bool isDown)
    {
        if (!isDown || ActionUI.instance is not { Showing: true }) return;

        if (IsHeldUp) Presses.Keep(this, secondsToRemember);
        UIManager.OnAbilityCast(AbilityIndex);
    }

    /// <summary>True if only what the dinosaur is doing at this moment keeps it from casting.</summary>
    bool IsHeldUp => ability is { Level: > 0, CurrentCooldown: 0 } and not Block && Game.LocalDinoBattleEntity is { IsProcessingAbility: true };

    protected override void OnDisabled()
    {
        cooling = null;
        Presses.Take(this);
    }

    protected override void Tick()
    {
        if (!IsHeldUp && Presses.Take(this) && ActionUI.instance is { Showing: true }) UIManager.OnAbilityCast(AbilityIndex);
        if (ability is not { } spell)
        {
            ShowWhetherSuperIsReady(false);
            return;
        }

        bool isLearnt = spell.Level > 0, isReady = isLearnt && (!spell.IsSuper || Game.LocalDinoBattleEntity?.CanUseAbility(spell) == true);
        lockIcon.Alive()?.Enabled = !isLearnt;
        TellWhenReady(spell);
        if (isReady) cooldownSprite.SetCooldownFillPercent(spell.CurrentCooldown, spell.Cooldown);
        else cooldownSprite.CoverAll();
        ShowWhetherSuperIsReady(isReady && spell.IsSuper);
    }

    /// <summary>Not when another dinosaur brings its own spells, or when a defeat has ended the cooldown.</summary>
    void TellWhenReady(Ability spell)
    {
        bool isCooling = spell.CurrentCooldown > 0;
        if (cooling == spell && !isCooling && !spell.Caster.IsDead) SoundManager.Instance?.PlayOnce(readySound, 1);
        cooling = isCooling ? spell : null;
    }

    void ShowWhetherSuperIsReady(bool isReady)
    {
        if (backgroundParticle.Alive() is not { } behind || behind.IsPlaying == isReady) return;

        if (isReady) behind.Play();
        else behind.Stop();
    }

    ParticleSystem? Spawn(ParticleEffects effect) => ParticleManager.Instance?.SpawnParticle(effect, Object);
}
