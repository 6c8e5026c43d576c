/*
 * Passes ShouldShow to the inherited OnClickSetState whenever the rider gets on or off, and swaps
 * the knob for a cross while he fights on the ground. Enabling it subscribes at once if there is a
 * local rider, and otherwise waits for the spawner to announce one. The handlers for fighting and
 * flying ignore their argument and read both states from the rider, so it doesn't matter which
 * event comes first. Tick only answers the climb key with a message.
 */
namespace PexloGames;

/// <summary>Shows the second joystick, for climbing and descending, while the player can fly. During a fight on the ground a cross covers its knob.</summary>
public sealed class JoystickFlyFoldoutToggle : ToggleEffectEventEmitter
{
    public SceneObject? crossIcon, joystickKnob;

    /// <summary>
    /// Without a local rider the comparison is null == true, which is false.
    /// </summary>
    public bool ShouldShow() => Game.LocalRider?.joyPawn.canFly == true;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (Game.LocalRider is not null) SubscribeToPlayerEvents();
        else HearWhileOn(PlayerSpawner.instance?.PlayerSpawned, SubscribeToPlayerEvents);
    }

    protected override void Tick()
    {
        if (!KeyBindings.WentDown("Climb") || !PlayerScreen.IsWorldInSight || PlayerScreen.IsTyping) return;

        if (NetworkRoomInfo.IsSurvivalRoom && Game.CurrentMountedDino is { canFly: true }) Tell.Player("Nobody flies in survival");
        else if (crossIcon.Alive() is { IsActive: true } && ShouldShow()) Needs.Peace.RefusePlayer();
    }

    void SubscribeToPlayerEvents()
    {
        Unhear(PlayerSpawner.instance?.PlayerSpawned, SubscribeToPlayerEvents);
        if (Game.LocalRider is not { } rider) return;

        HearWhileOn(rider.joyPawn.OnFlyingChanged, ChangeFlightSliderState);
        HearWhileOn(rider.OnMountedDinoChanged, UpdateFlyFoldoutToggleState);
        HearWhileOn(rider.OnInCombatChanged, OnInCombatChanged);
        // Loading a scene takes the cross away even in a fight; the next change of fighting or
        // flying works it out again.
        HearWhileOn(EnvironmentSceneChanger.OnLoadingNewScene, RestoreFlightSlider);
        UpdateFlyFoldoutToggleState();
        ShowCross();
    }

    void UpdateFlyFoldoutToggleState() => OnClickSetState(ShouldShow());

    void OnInCombatChanged(bool inCombat) => ShowCross();
    void ChangeFlightSliderState(bool flying) => ShowCross();
    void RestoreFlightSlider() => ShowCross(false);

    /// <summary>A fight that begins in the air does not take the joystick away.</summary>
    void ShowCross() => ShowCross(Game.LocalRider is { IsFighting: true, joyPawn.isFlying: false });

    void ShowCross(bool isShown)
    {
        if (crossIcon.Alive() is { } cross) cross.ActiveSelf = isShown;
        if (joystickKnob.Alive() is { } knob) knob.ActiveSelf = !isShown;
    }
}
