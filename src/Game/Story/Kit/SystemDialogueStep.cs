/*
 * Delays the inherited start of a step until a dialog exists. StartStep only begins a routine,
 * which checks in every frame, takes the accept button as the target and then starts the step.
 */
namespace PexloGames;

/// <summary>Waits for a confirmation dialog and points at its yes button.</summary>
public sealed class SystemDialogueStep : TutorialUIStep
{
    Routine? waiting;

    public override void StartStep()
    {
        ResetProgress();
        waiting = UIFramework.Instance?.Start(WaitForDialog());
    }

    public override void UnsubscribeEvents()
    {
        // Otherwise a step that was left early would still start at the next dialog.
        UIFramework.Instance?.Stop(waiting);
        base.UnsubscribeEvents();
    }

    IEnumerator<Wait> WaitForDialog()
    {
        while (UIFramework.Instance?.currentlySpawnedSystemDialogue is null) yield return Wait.NextFrame;

        var dialog = UIFramework.Instance.currentlySpawnedSystemDialogue;
        actionTarget = indicatorTarget = dialog.GetAcceptButtonTransform();
        dialog.DisableDeclineButton();
        base.StartStep();
        TutorialManager.Instance?.ShowUIForStep(this);
    }
}
