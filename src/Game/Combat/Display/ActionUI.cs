namespace PexloGames;

/// <summary>
/// The thumb's corner: one button for what can be done with the present target, and the spells of the ridden dinosaur around it. It
/// is there while there is something to do, and always in a match.
/// </summary>
public sealed class ActionUI : GraphicEffectUIParent
{
    const float waitBeforeSpells = 0.1f, spellSeconds = 0.1f, moreForEach = 0.033f, lerpEnd = 0.001f;

    static readonly PerGame<ActionUI?> live = new(() => null);

    public ActionButton mainActionButton = null!;
    public DinoAbilityButton[] abilityButtons = [];
    public BlockingIndicator? blockButtonIndicator;

    /// <summary>Lets the whole corner come and go.</summary>
    public ToggleEffectEventEmitter? displayToggle;

    /// <summary>Slides the main button in and out.</summary>
    public FoldoutEffectSlide? actionButtonFoldout;

    /// <summary>How far the gathering is.</summary>
    public Slider? actionProgressBar;

    /// <summary>How much there is of what the action takes.</summary>
    public SceneObject? quantityLabelGroup;
    public Label? quantityRequirementLabel;
    public Sprite? greyOutSprite;

    bool showingAbilities;
    Routine? activeLerp;
    JoyPawn? watchedPawn;
    Rider? castingRider;

    /// <summary>In every frame in which there is a target.</summary>
    public event Action<ITargettable>? ActionButtonAssigned;

    public static ActionUI? instance => live.Value.Alive();

    /// <summary>Called with the place of the ability that is asked for.</summary>
    public Action<int>? abilityButtonPressed { get; set; }

    /// <summary>Whether the corner goes while there is no target. In a match it stays.</summary>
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
        ActionButtonAssigned?.Invoke(targettable);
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
    public void SetQuantityRequirementLabel(string text) => quantityRequirementLabel.Alive()?.text = text;
    public void ToggleGreyout(bool state) => greyOutSprite.Alive()?.Enabled = state;
    public void ToggleProgressBar(bool state) => actionProgressBar.Alive()?.Object.ActiveSelf = state;

    /// <summary>At once, while LerpProgressBar takes its time.</summary>
    public void SetProgressBar(float progress)
    {
        Stop(activeLerp);
        actionProgressBar.Alive()?.Value = progress;
    }

    /// <summary>In each frame it goes that share of the way.</summary>
    public void LerpProgressBar(float newProgress, float lerpRate)
    {
        Stop(activeLerp);
        if (actionProgressBar.Alive() is { } bar) activeLerp = Start(Lerp(bar, newProgress, lerpRate));
    }

    public void SetBlockingIndicatorTargetEntity(BattleEntity entity) => blockButtonIndicator.Alive()?.SetTargetEntity(entity);

    public void PlayAbilityCastButtonEffect(int index) => abilityButtons[index].SpawnClickParticleEffect();

    /// <summary>It ends at the latest when the dinosaur dies.</summary>
    public void ToggleCastingParticleEffect(int index, bool on)
    {
        abilityButtons[index].ToggleCastingParticleEffect(on);
        if (!on || Game.LocalRider is not { } rider || rider == castingRider) return;

        ForgetCastingRider();
        castingRider = rider;
        rider.OnPlayerDinoKilled += EndCastingEffects;
    }

    public void SetMainActionGreyscale(bool on) => mainActionButton.SetGreyscaleState(on);
    public void RaiseAbilityButtonPressed(int index) => abilityButtonPressed?.Invoke(index);

    public override void ShowChildren() => displayToggle.Alive()?.OnClickSetOn();
    public override void HideChildren() => displayToggle.Alive()?.OnClickSetOff();

    protected override void OnCreated()
    {
        live.Value = this;
        base.OnCreated();
        EnvironmentSceneChanger.NewSceneLoaded += FollowNewScene;
        SceneLoader.OnBeginLoadScreen += GoToFollowView;
    }

    /// <summary>Catches up with what was to show or to hide while the corner was off.</summary>
    protected override void OnEnabled()
    {
        if (Showing) ShowChildren();
        else HideChildren();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        ToggleQuantityRequirementLabel(false);
        ToggleGreyout(false);
        ToggleProgressBar(false);
    }

    protected override void Tick() => ShowWhetherAttackIsPossible();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EnvironmentSceneChanger.NewSceneLoaded -= FollowNewScene;
        SceneLoader.OnBeginLoadScreen -= GoToFollowView;
        ForgetCastingRider();
        WatchFlight(null);
    }

    void ShowWhetherAttackIsPossible() =>
        SetMainActionGreyscale(Game.LocalDinoBattleEntity is { BasicAttack: { } attack } ridden && !ridden.CanUseAbility(attack));

    void ShowAbilities()
    {
        showingAbilities = true;
        var coming = Tweens.Sequence().Wait(waitBeforeSpells);
        for (int i = 0; i < abilityButtons.Length; i++) coming.Append(abilityButtons[i].Object.ScaleTo(1, spellSeconds + moreForEach * i).With(Ease.InOutCirc));
    }

    void HideAbilities() => showingAbilities = false;

    /// <summary>A button that slides the other way turns round.</summary>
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

    /// <summary>In a match the corner stays, but for flights.</summary>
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
        watchedPawn.Alive()?.OnFlyingStatusChanged -= FollowFlight;
        watchedPawn = pawn;
        pawn?.OnFlyingStatusChanged += FollowFlight;
    }

    void FollowFlight()
    {
        if (watchedPawn.Alive() is { isFlying: true }) Hide();
        else Show();
    }

    void EndCastingEffects(Dino dino)
    {
        foreach (var ability in abilityButtons) ability.ToggleCastingParticleEffect(false);
        ForgetCastingRider();
    }

    void ForgetCastingRider()
    {
        castingRider.Alive()?.OnPlayerDinoKilled -= EndCastingEffects;
        castingRider = null;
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
