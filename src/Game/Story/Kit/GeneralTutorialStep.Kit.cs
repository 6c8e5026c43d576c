/*
 * Holds the player during a tutorial step and releases him, and connects the step to the OK button
 * or cuts it off from its target.
 */
namespace PexloGames;

public partial class GeneralTutorialStep
{
    /// <summary>True if the step ends with a button "OK" instead of its target.</summary>
    public bool useOKButton;

    /// <summary>True if the game pauses until the step is done.</summary>
    public bool pauseTime;

    /// <summary>
    /// Set while a hold is open, so that LetPlayerGo undoes it only once.
    /// </summary>
    bool holdsPlayer;

    public bool UseOkButton => useOKButton;

    static Button? OkButton => TutorialManager.Instance?.tutorialUIUnit.tutorialOkButton.Alive();

    partial void HoldPlayer()
    {
        holdsPlayer = true;
        if (pauseTime) TimeScaleUtility.Pause(this);
        if (disableMovement) PlayerSpawner.instance?.localPlayerJoyPawn?.MovementDisabledByTutorial = true;
    }

    partial void LetPlayerGo()
    {
        // Comes before the check, because the button can be heard without a hold.
        OkButton?.Clicks.Remove(HandleTargetActionOccurred);
        if (!holdsPlayer) return;

        holdsPlayer = false;
        // Both settings are read again here. If one were switched off during the step, its pause
        // or lock would remain.
        if (pauseTime) TimeScaleUtility.Resume(this);
        if (disableMovement) PlayerSpawner.instance?.localPlayerJoyPawn?.MovementDisabledByTutorial = false;
    }

    partial void HearOkButton()
    {
        if (!useOKButton) return;

        OkButton?.Clicks.Add(HandleTargetActionOccurred);
        actionTargetSubscribed = true;
    }

    public void DeactivateTutorialActionTarget()
    {
        // The flag is cleared only if StopListening reports success.
        if (ActionTarget.Alive() is not { } target) Debug.Log(missing);
        else if (ActionListenerUtility.StopListening(target, HandleTargetActionOccurred)) actionTargetSubscribed = false;
    }
}
