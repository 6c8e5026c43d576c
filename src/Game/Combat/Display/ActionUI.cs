namespace PexloGames;

/// <summary>
/// The buttons for actions: the main button for the current target, surrounded by the spells of the player's mount. They show while
/// there is something to do, and always in matches.
/// </summary>
public sealed partial class ActionUI : GraphicEffectUIParent
{
    const float waitBeforeSpells = 0.1f, spellSeconds = 0.1f, moreForEach = 0.033f, lerpEnd = 0.001f;

    static readonly PerGame<ActionUI?> live = new(() => null);

    public ActionButton mainActionButton = null!;
    public DinoAbilityButton[] abilityButtons = [];
    public BlockingIndicator? blockButtonIndicator;

    /// <summary>Shows and hides all of the buttons.</summary>
    public ToggleEffectEventEmitter? displayToggle;

    /// <summary>Slides the main button in and out.</summary>
    public FoldoutEffectSlide? actionButtonFoldout;

    /// <summary>The progress of gathering a resource.</summary>
    public Slider? actionProgressBar;

    /// <summary>The amount of the item that the action needs.</summary>
    public SceneObject? quantityLabelGroup;
    public Label? quantityRequirementLabel;
    public Sprite? greyOutSprite;

    bool showingAbilities;
    float progress;
    Routine? activeLerp;
    JoyPawn? watchedPawn;

    /// <summary>Raised in every frame with a target.</summary>
    public Signal<ITargettable> ActionButtonAssigned { get; } = new();

    public static ActionUI? instance => live.Value.Alive();

    /// <summary>Raised with the index of the ability whose button was pressed.</summary>
    public Signal<int> abilityButtonPressed { get; } = new();

    /// <summary>True if the buttons are hidden without a target. In matches they stay.</summary>
    public bool CanHideButtons { get; private set; } = true;

    public void SetActionToMainActionButton(ITargettable targettable)
    {
        ShowWhetherAttackIsPossible();
        mainActionButton.SetButtonAction(targettable);
        if (targettable is not TargettableDino)
        {
            if (showingAbilities) HideAbilities();
            UIManager.OnNonCombatTargetGiven();
        }
        else if (Game.LocalDinoBattleEntity is not null)
        {
            if (!showingAbilities) ShowAbilities();
            UIManager.OnCombatTargetGiven();
        }
        ActionButtonAssigned.Raise(targettable);
        Fold(opens: true);
    }

    public void ClearMainAction()
    {
        mainActionButton.Clear();
        if (!CanHideButtons)
        {
            mainActionButton.SetIcon(mainActionButton.DefaultSpriteName);
            return;
        }

        Fold(opens: false);
        HideAbilities();
    }

    public void ToggleAbilityButtons(bool state)
    {
        foreach (var ability in abilityButtons) ability.Object.ActiveSelf = state;
        showingAbilities = state;
    }

    public void ToggleQuantityRequirementLabel(bool state) => quantityLabelGroup.Alive()?.ActiveSelf = state;

    /// <summary>Shows beside the main button how many of them it takes.</summary>
    public void ShowNeed(Supply item, int needed)
    {
        if (FormattedTextProvider.Instance is not { } texts) return;

        SetQuantityRequirementLabel(texts.GetQuantityRequiredText(item.Amount, needed));
        ToggleQuantityRequirementLabel(true);
    }

    public void SetQuantityRequirementLabel(string text) => quantityRequirementLabel.Alive()?.text = text;
    public void ToggleGreyout(bool state) => greyOutSprite.Alive()?.Enabled = state;
    public void ToggleProgressBar(bool state) => actionProgressBar.Alive()?.Object.ActiveSelf = state;

    /// <summary>Sets the value at once, unlike <see cref="LerpProgressBar"/>.</summary>
    public void SetProgressBar(float progress)
    {
        Stop(activeLerp);
        this.progress = progress;
        actionProgressBar.Alive()?.Value = progress;
    }

    /// <summary>Moves towards the value by this share in each frame.</summary>
    public void LerpProgressBar(float newProgress, float lerpRate)
    {
        Stop(activeLerp);
        progress = newProgress;
        if (actionProgressBar.Alive() is { } bar) activeLerp = Start(Lerp(bar, newProgress, lerpRate));
    }

    public void SetBlockingIndicatorTargetEntity(BattleEntity entity) => blockButtonIndicator.Alive()?.SetTargetEntity(entity);

    public void PlayAbilityCastButtonEffect(int index) => abilityButtons[index].SpawnClickParticleEffect();

    public void SetMainActionGreyscale(bool on) => mainActionButton.SetGreyscaleState(on);

    public override void ShowChildren() => displayToggle.Alive()?.OnClickSetOn();
    public override void HideChildren() => displayToggle.Alive()?.OnClickSetOff();

    protected override void OnCreated()
    {
        live.Value = this;
        Hear(EnvironmentSceneChanger.NewSceneLoaded, FollowNewScene);
        Hear(SceneLoader.OnBeginLoadScreen, GoToFollowView);
    }

    /// <summary>Applies changes that were made while the object was disabled.</summary>
    protected override void OnEnabled()
    {
        if (Showing) ShowChildren();
        else HideChildren();
        SetProgressBar(progress);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        ToggleQuantityRequirementLabel(false);
        ToggleGreyout(false);
        ToggleProgressBar(false);
    }

    protected override void Tick() => ShowWhetherAttackIsPossible();

    void ShowWhetherAttackIsPossible() =>
        SetMainActionGreyscale(Game.LocalDinoBattleEntity is { BasicAttack: { } attack } ridden && !ridden.CanUseAbility(attack));

    void ShowAbilities()
    {
        showingAbilities = true;
        var coming = Tweens.Sequence().Wait(waitBeforeSpells);
        for (int i = 0; i < abilityButtons.Length; i++) coming.Append(abilityButtons[i].Object.ScaleTo(1, spellSeconds + moreForEach * i).With(Ease.InOutCirc));
    }

    void HideAbilities() => showingAbilities = false;

    /// <summary>Also reverses a slide that is still running.</summary>
    void Fold(bool opens)
    {
        if (actionButtonFoldout.Alive() is not { } foldout || opens == (foldout.IsAnimating ? foldout.AnimatingIn : foldout.Showing)) return;

        if (opens) foldout.OpenEffect(false);
        else foldout.CloseEffect(false);
    }

    void GoToFollowView(SceneReference scene)
    {
        CanHideButtons = true;
        mainActionButton.Clear();
        Hide();
        HideAbilities();
        mainUI?.ChangeView(ViewNames.Follow, force: true);
    }

    /// <summary>In matches the buttons stay, except during a flight.</summary>
    void FollowNewScene(SceneReference scene)
    {
        CanHideButtons = !NetworkRoomInfo.IsPvPRoom;
        WatchFlight(CanHideButtons ? null : PlayerSpawner.instance?.localPlayerJoyPawn);
        if (CanHideButtons) return;

        Fold(opens: true);
        Show();
        ShowAbilities();
        mainActionButton.SetIcon(mainActionButton.DefaultSpriteName);
        mainActionButton.MakeSmallSpriteInvsible();
    }

    void WatchFlight(JoyPawn? pawn)
    {
        Unhear(watchedPawn.Alive()?.OnFlyingStatusChanged, FollowFlight);
        watchedPawn = pawn;
        Hear(pawn?.OnFlyingStatusChanged, FollowFlight);
    }

    void FollowFlight()
    {
        if (watchedPawn.Alive() is { isFlying: true }) Hide();
        else Show();
    }

    static IEnumerator<Wait> Lerp(Slider bar, float to, float rate)
    {
        while (MathF.Abs(bar.Value - to) > lerpEnd)
        {
            bar.Value = float.Lerp(bar.Value, to, rate);
            yield return Wait.NextFrame;
        }
        bar.Value = to;
    }
}
