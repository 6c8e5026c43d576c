/*
 * Enable listens to the LockOnController above this object, and the first target change that meets
 * completeCondition ends the listening and raises TutorialFinished.
 */
namespace PexloGames;

/// <summary>Notifies a tutorial step when the player locks on to a dinosaur or releases it.</summary>
public sealed class LockOnTutorial : Component, IInSceneTutorial
{
    public enum CompleteCondition { LOCK_ON, LOCK_OFF }

    public CompleteCondition completeCondition;

    LockOnController? lockOnController;

    public Signal TutorialFinished { get; } = new();

    public void StartTutorial() { }

    public void Enable()
    {
        Disable();
        Enabled = true;
        lockOnController = Object.GetAbove<LockOnController>();
        Hear(lockOnController.Alive()?.OnTargetChanged, OnTargetChanged);
        // A target chosen before Enable raises no change, so it is passed on one frame later,
        // unless Disable has come first.
        After(Wait.NextFrame, () =>
        {
            if (Enabled && lockOnController.Alive()?.Target is { } chosenBefore) OnTargetChanged(chosenBefore);
        });
    }

    public void Disable()
    {
        Enabled = false;
        Unhear(lockOnController.Alive()?.OnTargetChanged, OnTargetChanged);
    }

    void OnTargetChanged(SceneObject? target)
    {
        // No target and a target without a Dino both count as LOCK_OFF.
        bool isDino = target.Alive()?.Get<Dino>() is not null;
        if (isDino != (completeCondition == CompleteCondition.LOCK_ON)) return;

        Disable();
        TutorialFinished.Raise();
    }
}
