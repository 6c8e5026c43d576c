namespace PexloGames;

/// <summary>
/// The main button, which acts on the current target. It acts when it is pressed, and repeats twice a second while it is held. An
/// attack happens when the button is released; held for two seconds it becomes a heavy attack, which starts by itself, or a light one if
/// there is too little stamina. An attack that is requested too early waits for the end of the last one.
/// </summary>
public sealed partial class ActionButton : Component, IPointerListener, IActionListenable
{
    public const string ATTACK_SPRITE_NAME = "ability_attack", DRINK_SPRITE_NAME = "img_water";

    const string captureSpriteName = "gas_canister_A";
    const float DEFAULT_COOLDOWN_TIME = 0.5f, chargedAttackRequiredDuration = 2;

    /// <summary>Less than the cost of the attack, because stamina recovers while the button is held.</summary>
    const float staminaToCharge = EntityStamina.neededForHeavyAttack - EntityStamina.defaultStaminaRegenRate * chargedAttackRequiredDuration;

    public Button button = null!;
    public Sprite actionIconSprite = null!, actionIconSpriteSmall = null!;
    public Sprite? cooldownSprite;

    /// <summary>A ring that fills while a heavy attack is charged, and behind it the whole ring, which shows how much is missing.</summary>
    public Sprite? chargeFillSprite, chargeTrack;

    /// <summary>Rises for as long as a charge takes.</summary>
    public AudioSource? chargeSound;
    public IconEffectGrayscale? iconGrayscale;
    public ParticleSystem? passiveParticles, activeParticles, heavyAttackButtonCircleParticles, heavyAttackBGFireParticles;
    public Label? holdText;

    /// <summary>Shown without a target in modes where there is always somebody to fight.</summary>
    public string defaultSpriteName = ATTACK_SPRITE_NAME;

    /// <summary>What a press does. Only a strike can be charged by holding.</summary>
    Deed deed;

    Routine? repeating;
    double startedPressTime;
    bool isMainButtonPressed, wantsNextBlow, currentlyGrayscale, isForAnimalAtPeace;

    /// <summary>True if the player has let go of a full ring before he could strike.</summary>
    bool isNextBlowHeavy;

    /// <summary>
    /// True if a film, such as the one of an enemy who has seen the player, took the button from him. Whoever holds it at the end of the film,
    /// from before or in good time, wants to strike.
    /// </summary>
    bool isInterrupted;

    public Action? actionOnPressed { get; set; }
    public Action? actionOnPressReleased { get; set; }

    /// <summary>True if releasing the button runs <see cref="actionOnPressReleased"/>.</summary>
    public bool doOnPressReleasedAction { get; set; }

    /// <summary>Raised for every press that has an effect.</summary>
    public Signal UtilityAction { get; } = new();

    /// <summary>True while the action repeats because the button is still held. Whoever holds it for one thing has not asked for another.</summary>
    public bool IsRepeating { get; private set; }

    /// <summary>True if the player has pressed for what the main button offers, and does not only hold it from before.</summary>
    public static bool IsAsked => ActionUI.instance?.mainActionButton.IsRepeating != true;

    /// <summary>True while a tutorial decides when the attack is released.</summary>
    public bool inHeavyAttackTutorial { get; set; }

    /// <summary>True while the player holds it, also when it does nothing.</summary>
    public bool IsHeld { get; private set; }

    public string DefaultSpriteName => defaultSpriteName;
    public bool IsCoolingDown => cooldownSprite.Alive()?.fillAmount > 0;
    public float DurationOfPress => (float)(Time.RealSinceStart - startedPressTime);
    public bool HasButtonPressBeenChargedFully =>
        isNextBlowHeavy || isMainButtonPressed && ChargeRing is not null && DurationOfPress >= chargedAttackRequiredDuration;

    /// <summary>At 1 the attack is heavy. The value can be higher.</summary>
    public float ButtonChargePercent => isMainButtonPressed ? DurationOfPress / chargedAttackRequiredDuration : 0;

    public bool ButtonDisabled
    {
        get;
        set
        {
            field = value;
            Tweens.Kill(Id);
            button.Enabled = !value;
            cooldownSprite.Alive()?.fillAmount = 0;
            Grey.Alive()?.SetActive(value, isImmediate: false);
            Stop();
        }
    }

    /// <summary>True if there is enough stamina, but the last attack or the way to the target is not over. On the way to another one he may change his mind.</summary>
    static bool IsBetweenBlows =>
        Game.LocalRider is { targetActionAI: { HasTarget: true } way } player && (way.performingAction || way.target == player.riderTargettingController.currentTargettable)
        || Game.LocalDinoBattleEntity is { BasicAttack: { } blow } ridden && ridden.Stamina >= BasicAttack.CostOf(isHeavy: false)
            && !ridden.CanUseAbility(blow);

    /// <summary>Who holds the button without the stamina for a heavy attack goes on with light ones.</summary>
    bool CanStrikeLightly =>
        !inHeavyAttackTutorial && !IsBetweenBlows && Game.LocalDinoBattleEntity is { } ridden && ridden.Stamina >= BasicAttack.CostOf(isHeavy: false);

    Sprite? ChargeRing => chargeFillSprite.Alive() is { IsActive: true } ring ? ring : null;
    IconEffectGrayscale? Grey => Object.GetBelow<IconEffectGrayscale>(alsoInactive: true);

    public void SetButtonAction(ITargettable targettable)
    {
        deed = Game.LocalRider is { } player ? targettable.DeedFor(player) : Deed.None;
        isForAnimalAtPeace = targettable is TargettableDino { IsAtPeace: true };
        string picture = targettable.ActionSprite;
        if (picture == captureSpriteName && targettable is TargettableDino dino) picture = dino.GetActionSpriteName();
        actionOnPressed = targettable.TargettableActionOnPressed;
        Show(targettable.UseSmallSprite ? "" : picture, on: actionIconSprite);
        Show(targettable.UseSmallSprite ? picture : "", on: actionIconSpriteSmall);
    }

    public void SetButtonAction(string actionSpriteName, Action? action, bool doPressReleasedAction)
    {
        actionOnPressed = action;
        doOnPressReleasedAction = doPressReleasedAction;
        Show(actionSpriteName, on: actionIconSprite);
    }

    public void Clear()
    {
        button.Clicks.Clear();
        actionOnPressed = null;
        deed = Deed.None;
        wantsNextBlow = isForAnimalAtPeace = false;
        Show("", on: actionIconSprite);
        Show("", on: actionIconSpriteSmall);
        ShowHolding(circles: false, burns: false, shakes: false);
    }

    /// <summary>In matches it shows what it is for even when nobody is near.</summary>
    public void SetIcon(string spriteName)
    {
        deed = Deed.Strike;
        Show(spriteName, on: actionIconSprite);
    }

    public void MakeSmallSpriteInvsible() => actionIconSpriteSmall.alpha = 0;

    /// <summary>The button is grey if its action is not possible now.</summary>
    public void SetGreyscaleState(bool on)
    {
        if (on == currentlyGrayscale) return;

        currentlyGrayscale = on;
        iconGrayscale.Alive()?.SetActive(on, isImmediate: true);
        passiveParticles.Alive()?.emission.enabled = !on;
    }

    public void SimulatePress()
    {
        Act(actionOnPressed);
        PutOnCooldown(DEFAULT_COOLDOWN_TIME);
    }

    /// <summary>Stops repeating the action.</summary>
    public void Stop()
    {
        Stop(repeating);
        repeating = null;
    }

    void IPointerListener.OnPress(bool isDown)
    {
        if (isDown && isForAnimalAtPeace && !PlayerScreen.TakesPress()) return;

        isInterrupted = !isDown && IsHeld && !IsActive && deed == Deed.Strike;
        IsHeld = isDown;
        if (isDown) isNextBlowHeavy = false;
        if (isDown && !button.Enabled && !ButtonDisabled) // during the cooldown
        {
            wantsNextBlow = deed == Deed.Strike;
            return;
        }

        isMainButtonPressed = isDown;
        if (ButtonDisabled || !IsActive) return; // a key that is released after the button was hidden must not attack

        if (isDown) Press();
        else if (Object.IsActive) Release();
        else Stop(); // something covers the game, so the button was not released by the player
    }

    protected override void Tick()
    {
        bool canCharge = Game.LocalDinoBattleEntity is { } ridden && ridden.Stamina >= staminaToCharge;
        if (isInterrupted && deed == Deed.Strike && !isForAnimalAtPeace) isInterrupted = GoOn();
        StrikeNext();
        Charge(canCharge);
        if (Game.LocalDinoBattleEntity is null) ShowHolding(circles: false, burns: false, shakes: false);
        else ShowWhatHoldingDoes(canCharge);
    }

    protected override void OnDisabled()
    {
        isInterrupted |= PlayerScreen.IsFilmRunning || IsHeld && deed == Deed.Strike && Pointer.IsPressed(Object);
        Stop();
        IsHeld = isMainButtonPressed = wantsNextBlow = doOnPressReleasedAction = false; // a charged attack is cancelled
        ShowCharge(0);
        SoundCharge(false);
    }

    /// <summary>Presses it again if the player still holds it, with the mouse or a key. True if that is not possible yet.</summary>
    bool GoOn()
    {
        if (!Pointer.IsPressed(Object)) return Object.Get<ButtonKey>()?.GoOn() == true;

        Pointer.Press(Object, true);
        return false;
    }

    void StrikeNext()
    {
        wantsNextBlow &= deed == Deed.Strike; // the enemy may have made way for something else
        isNextBlowHeavy &= wantsNextBlow;
        if (!wantsNextBlow || isMainButtonPressed || !button.Enabled) return;

        if (IsHeld)
        {
            (wantsNextBlow, isMainButtonPressed) = (false, true); // pressed too early, but still held: the charge begins now
            Press();
            return;
        }
        if (IsBetweenBlows) return;

        wantsNextBlow = false;
        if (inHeavyAttackTutorial) return;

        Act(actionOnPressed);
        if (doOnPressReleasedAction) LetGo();
    }

    void Press()
    {
        startedPressTime = Time.RealSinceStart;
        bool hasAction = actionOnPressed is not null;
        if (repeating is null)
        {
            repeating = Start(Repeat());
            SimulatePress();
        }
        if (hasAction) UtilityAction.Raise();
        else if (ActionUI.instance is { Showing: true } && deed == Deed.Strike && Game.LocalRider is { MountedDino: not null, riderTargettingController.WhyNothing: { } reason })
            Tell.Player(reason);
    }

    void Release()
    {
        Stop();
        if (!doOnPressReleasedAction || inHeavyAttackTutorial) return;

        wantsNextBlow = IsBetweenBlows;
        isNextBlowHeavy = wantsNextBlow && ChargeRing is { fillAmount: >= 1 };
        if (!wantsNextBlow) LetGo();
    }

    void LetGo()
    {
        doOnPressReleasedAction = false;
        Act(actionOnPressReleased);
        isNextBlowHeavy = false;
        PutOnCooldown(DEFAULT_COOLDOWN_TIME);
    }

    IEnumerator<Wait> Repeat()
    {
        while (true)
        {
            yield return Wait.Seconds(DEFAULT_COOLDOWN_TIME);
            IsRepeating = true;
            SimulatePress();
            IsRepeating = false;
        }
    }

    void Act(Action? action)
    {
        if (ButtonDisabled) return;

        activeParticles.Alive()?.Play();
        action?.Invoke();
    }

    /// <summary>Called every frame. The alpha of a visible icon is left alone, because the greyscale effect sets it.</summary>
    static void Show(string picture, Sprite on)
    {
        on.sprite = picture;
        if (picture == "") on.alpha = 0;
        else if (on.alpha == 0) on.alpha = 1;
    }

    void PutOnCooldown(float seconds)
    {
        if (cooldownSprite.Alive() is not { } cooldown || ButtonDisabled || !button.Enabled) return;

        cooldown.fillAmount = 0;
        button.Enabled = false;
        var filling = Tweens.Sequence().Append(cooldown.FillTo(1, seconds));
        filling.OnStart(() => Grey.Alive()?.SetActive(cooldown.alpha > 0, isImmediate: false)).OnComplete(() =>
        {
            if (ButtonDisabled) return;

            button.Enabled = true;
            cooldown.fillAmount = 0;
            Grey.Alive()?.SetActive(currentlyGrayscale, isImmediate: false);
        }).InGameTime().As(Id);
    }
}
