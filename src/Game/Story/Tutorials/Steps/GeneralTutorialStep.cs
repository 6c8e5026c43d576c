/*
 * Ends a tutorial step once the player has acted on its target. StartStep drops old listeners and
 * tries to listen to the action target; if that cannot be found yet, each scene loaded later
 * brings another try. The flag actionTargetSubscribed keeps a second listener from being added and
 * tells UnsubscribeEvents whether there is one to remove.
 */
namespace PexloGames;

/// <summary>A step that points at something and ends when the player uses it.</summary>
public partial class GeneralTutorialStep : TutorialStepScriptable, ITutorialUIActionStep
{
    const string missing = "Tutorial action target was null", gone = "In Scene tutorial target was null";

    public string tutorialStepText = "";
    public int labelMaxWidth = 200;
    public bool showLabelInFixedPosition;
    public SceneTransformExposedRef labelOverridePos = new();
    public SceneTransformExposedRef indicatorTargetRef = new();
    public Vector3 indicateFromDirection;
    public SceneTransformExposedRef actionTargetRef = new();

    public virtual string LabelText => tutorialStepText;
    public int LabelMaxWidth => labelMaxWidth;
    public bool ShowLabelInFixedPosition => showLabelInFixedPosition;
    public SceneObject? LabelOverridePosition => labelOverridePos.Resolve();
    public virtual SceneObject? IndicatorTarget => indicatorTargetRef.Resolve();
    public Vector3 IndicateFromDirection => indicateFromDirection;
    public SceneObject? ActionTarget => actionTargetRef.Resolve();

    public override void StartStep()
    {
        UnsubscribeEvents(); // it may still hear a scene that is gone
        base.StartStep();
        HoldPlayer();
        HearOkButton();
        if (!actionTargetSubscribed && actionTargetRef.IsSet)
        {
            ActivateTutorialActionTarget();
            // Heard even if the target was found at once; TryAgain then returns without doing
            // anything.
            Hear(EnvironmentSceneChanger.NewSceneLoaded, TryAgain);
        }
    }

    public override void UnsubscribeEvents()
    {
        Unhear(EnvironmentSceneChanger.NewSceneLoaded, TryAgain);
        LetPlayerGo();
        if (actionTargetSubscribed) StopListening();
    }

    protected virtual void HandleTargetActionOccurred()
    {
        // The action is dropped here but the listeners stay, so the step remains unfinished.
        if (NetworkRoomInfo.IsPvPRoom)
        {
            Debug.Log("Tutorial activations shouldn't be running in PvP room!");
            return;
        }
        // On false the step goes on listening and waits for the next action.
        if (!CountAction()) return;

        // Virtual, so a subclass drops its own events here too, before the end of the step is
        // announced.
        UnsubscribeEvents();
        RaiseStepFinished();
    }

    /// <summary>Looks for the target again, because it may belong to the scene that was just loaded.</summary>
    void TryAgain(SceneReference scene) => ActivateTutorialActionTarget();

    void ActivateTutorialActionTarget()
    {
        if (actionTargetSubscribed) return;

        if (ActionTarget.Alive() is { } target) actionTargetSubscribed = ActionListenerUtility.StartListening(target, HandleTargetActionOccurred);
        else Debug.Log(missing);
    }

    void StopListening()
    {
        // Resolved anew, so a target that died with its scene is only logged. The flag is cleared
        // either way, or the next start would skip listening.
        if (ActionTarget.Alive() is { } target) ActionListenerUtility.StopListening(target, HandleTargetActionOccurred);
        else Debug.Log(gone);
        actionTargetSubscribed = false;
    }

    partial void HoldPlayer();
    partial void LetPlayerGo();
    partial void HearOkButton();
}
