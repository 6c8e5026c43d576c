/*
 * Listens to one source of actions, either the shared OK button or the step's own target, as
 * useOkButton decides. StartStep subscribes, HandleTargetActionOccurred counts each action, and
 * the one that reaches neededProgress unsubscribes and raises StepFinished. The flag
 * actionTargetSubscribed records whether there is a listener to remove.
 */
namespace PexloGames;

/// <summary>A step in a scene that points at something and ends when the player uses it or presses OK.</summary>
public partial class TutorialUIStep : PointingStep, ITutorialUIActionStep
{
    public string stepText = "";
    public bool useOkButton = true;
    public SceneObject? actionTarget;

    public override string LabelText => stepText;
    public bool UseOkButton => useOkButton;
    public SceneObject? ActionTarget => actionTarget.Alive();

    static Button? OkButton => TutorialManager.Instance?.tutorialUIUnit.tutorialOkButton.Alive();

    public override void StartStep()
    {
        // Has to come before base.StartStep, which resets the flag; a restarted step would
        // otherwise add its handler a second time.
        if (actionTargetSubscribed) StopListening();
        base.StartStep();
        if (useOkButton)
        {
            OkButton?.Clicks.Add(HandleTargetActionOccurred);
            actionTargetSubscribed = true;
        }
        else ActivateTutorialActionTarget();
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        if (actionTargetSubscribed) StopListening();
    }

    protected virtual void HandleTargetActionOccurred()
    {
        if (IsComplete || !CountAction()) return;

        // Unsubscribes first, because the manager starts the next step from within StepFinished,
        // and that step may use the same OK button.
        UnsubscribeEvents();
        RaiseStepFinished();
    }

    void ActivateTutorialActionTarget()
    {
        if (ActionTarget is { } target) actionTargetSubscribed = ActionListenerUtility.StartListening(target, HandleTargetActionOccurred);
        else Debug.Log("Tutorial action target was null");
    }

    void StopListening()
    {
        OkButton?.Clicks.Remove(HandleTargetActionOccurred);
        if (ActionTarget is { } target && !useOkButton) ActionListenerUtility.StopListening(target, HandleTargetActionOccurred);
        actionTargetSubscribed = false;
    }
}
