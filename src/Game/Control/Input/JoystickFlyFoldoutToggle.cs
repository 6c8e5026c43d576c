namespace PexloGames;

/// <summary>Shows the second joystick, for climbing and descending, while the player can fly. During a fight on the ground a cross covers its knob.</summary>
public sealed class JoystickFlyFoldoutToggle : ToggleEffectEventEmitter
{
    public SceneObject? crossIcon, joystickKnob;

    BattleEntity? subscribedBattleEntity;

    public bool ShouldShow() => Game.LocalRider?.joyPawn.canFly == true;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (Game.LocalRider is not null) SubscribeToPlayerEvents();
        else PlayerSpawner.instance?.PlayerSpawned += SubscribeToPlayerEvents;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        PlayerSpawner.instance?.PlayerSpawned -= SubscribeToPlayerEvents;
        if (Game.LocalRider is { } rider)
        {
            rider.OnMountedDinoChanged -= UpdateFlyFoldoutToggleState;
            rider.battleEntityChanged -= OnBattleEntityChanged;
            rider.joyPawn.OnFlyingChanged -= ChangeFlightSliderState;
        }
        EnvironmentSceneChanger.OnLoadingNewScene -= RestoreFlightSlider;
        if (subscribedBattleEntity.Alive() is { } fighter) fighter.OnInCombatChanged -= OnInCombatChanged;
    }

    void SubscribeToPlayerEvents()
    {
        PlayerSpawner.instance?.PlayerSpawned -= SubscribeToPlayerEvents;
        if (Game.LocalRider is not { } rider) return;

        rider.joyPawn.OnFlyingChanged += ChangeFlightSliderState;
        rider.OnMountedDinoChanged += UpdateFlyFoldoutToggleState;
        rider.battleEntityChanged += OnBattleEntityChanged;
        EnvironmentSceneChanger.OnLoadingNewScene += RestoreFlightSlider;
        OnBattleEntityChanged();
    }

    void OnBattleEntityChanged()
    {
        if (subscribedBattleEntity.Alive() is { } before) before.OnInCombatChanged -= OnInCombatChanged;
        subscribedBattleEntity = Game.LocalRider?.CurrentBattleEntity;
        if (subscribedBattleEntity.Alive() is { } now) now.OnInCombatChanged += OnInCombatChanged;
        UpdateFlyFoldoutToggleState();
        ShowCross();
    }

    void UpdateFlyFoldoutToggleState() => OnClickSetState(ShouldShow());

    void OnInCombatChanged(bool inCombat) => ShowCross();
    void ChangeFlightSliderState(bool flying) => ShowCross();
    void RestoreFlightSlider() => ShowCross(false);

    /// <summary>A fight that begins in the air does not take the joystick away.</summary>
    void ShowCross() => ShowCross(subscribedBattleEntity.Alive()?.InCombat == true && Game.LocalRider?.joyPawn.isFlying != true);

    void ShowCross(bool isShown)
    {
        if (crossIcon.Alive() is { } cross) cross.ActiveSelf = isShown;
        if (joystickKnob.Alive() is { } knob) knob.ActiveSelf = !isShown;
    }
}
