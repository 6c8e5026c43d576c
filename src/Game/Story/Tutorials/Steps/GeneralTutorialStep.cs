namespace PexloGames;

/// <summary>A step that points at something and ends when the player uses it or presses OK.</summary>
public partial class GeneralTutorialStep : TutorialStepScriptable, ITutorialUIActionStep
{
    const string missing = "Tutorial action target was null", gone = "In Scene tutorial target was null";

    public string tutorialStepText = "";
    public int labelMaxWidth = 200;
    public bool showLabelInFixedPosition;
    public SceneTransformExposedRef labelOverridePos = new();
    public SceneTransformExposedRef indicatorTargetRef = new();
    public Vector3 indicateFromDirection;
    public bool useOKButton;
    public SceneTransformExposedRef actionTargetRef = new();

    /// <summary>True if the game pauses until the step is done.</summary>
    public bool pauseTime;

    bool holdsPlayer;

    public string LabelText => tutorialStepText;
    public int LabelMaxWidth => labelMaxWidth;
    public bool ShowLabelInFixedPosition => showLabelInFixedPosition;
    public SceneObject? LabelOverridePosition => labelOverridePos.Resolve();
    public virtual SceneObject? IndicatorTarget => indicatorTargetRef.Resolve();
    public Vector3 IndicateFromDirection => indicateFromDirection;
    public bool UseOkButton => useOKButton;
    public SceneObject? ActionTarget => actionTargetRef.Resolve();

    static Button? OkButton => TutorialManager.Instance?.tutorialUIUnit.tutorialOkButton.Alive();

    public override void StartStep()
    {
        UnsubscribeEvents(); // it may still hear a scene that is gone
        base.StartStep();
        HoldPlayer();
        if (useOKButton)
        {
            OkButton?.Clicks.Add(HandleTargetActionOccurred);
            actionTargetSubscribed = true;
        }
        else if (actionTargetRef.IsSet)
        {
            ActivateTutorialActionTarget();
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
        if (NetworkRoomInfo.IsPvPRoom)
        {
            Debug.Log("Tutorial activations shouldn't be running in PvP room!");
            return;
        }
        if (!CountAction()) return;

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
        if (useOKButton) OkButton?.Clicks.Remove(HandleTargetActionOccurred);
        else if (ActionTarget.Alive() is { } target) ActionListenerUtility.StopListening(target, HandleTargetActionOccurred);
        else Debug.Log(gone);
        actionTargetSubscribed = false;
    }

    void HoldPlayer()
    {
        holdsPlayer = true;
        if (pauseTime) TimeScaleUtility.Pause(this);
        if (disableMovement) PlayerSpawner.instance?.localPlayerJoyPawn?.MovementDisabledByTutorial = true;
    }

    void LetPlayerGo()
    {
        if (!holdsPlayer) return;

        holdsPlayer = false;
        if (pauseTime) TimeScaleUtility.Resume(this);
        if (disableMovement) PlayerSpawner.instance?.localPlayerJoyPawn?.MovementDisabledByTutorial = false;
    }
}
