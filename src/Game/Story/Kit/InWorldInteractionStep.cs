/*
 * Ends a tutorial step as soon as the view DinoIndex is shown. StartStep listens for view changes,
 * and FinishWhenInDinoIndexView judges each of them. Until then an invisible widget serves as the
 * marker's target, and the same method switches it on or off with the view.
 */
namespace PexloGames;

/// <summary>Waits until the player clicks a dinosaur in his base and opens it in the dinosaur index.</summary>
public class InWorldInteractionStep : TutorialStepScriptable, ITutorialUIActionStep
{
    public string stepText = "";
    public int labelMaxWidth = 200;
    public bool showLabelInFixedPosition;
    public SceneTransformExposedRef labelOverridePos = new();
    public SceneTransformExposedRef actionTarget = new();

    /// <summary>An invisible widget that follows the dinosaur, for the marker to point at.</summary>
    public Template invisibleUIOverlayPrefab = null!;

    /// <summary>Its target is marked while the base is not in view.</summary>
    public GeneralTutorialStep? previousStep;

    UIFollowTarget? invisibleFollowTarget { get => field.Alive(); set; }

    public string LabelText => stepText;
    public int LabelMaxWidth => labelMaxWidth;
    public bool ShowLabelInFixedPosition => showLabelInFixedPosition;
    public SceneObject? LabelOverridePosition => labelOverridePos.Resolve();
    public Vector3 IndicateFromDirection => Vector3.Zero;
    public bool UseOkButton => false;
    public SceneObject? ActionTarget => actionTarget.Resolve();

    /// <summary>
    /// Reading this creates the widget if there is none. If Mark gives null, the next read tries
    /// again.
    /// </summary>
    public SceneObject? IndicatorTarget => (invisibleFollowTarget ??= TutorialDino.Mark(invisibleUIOverlayPrefab))?.Object;

    public override void StartStep()
    {
        base.StartStep();
        if (MainSceneUIManager.Instance is not { } ui) return;

        Hear(ui.OnViewChanged, FinishWhenInDinoIndexView);
        // The index may be open already, and then no change would be reported. This call can
        // therefore finish the step before StartStep returns.
        FinishWhenInDinoIndexView(null, ui.CurrentViewName);
    }

    public override void UnsubscribeEvents() => Unhear(MainSceneUIManager.Instance?.OnViewChanged, FinishWhenInDinoIndexView);

    public void Enable() { }
    public void Disable() => Objects.Destroy(invisibleFollowTarget?.Object);

    void FinishWhenInDinoIndexView(ViewNames? previous, ViewNames? shown)
    {
        if (shown == ViewNames.DinoIndex)
        {
            // The listener goes before the end is raised, so that later view changes cannot finish
            // the step again.
            UnsubscribeEvents();
            Disable();
            RaiseStepFinished();
        }
        else if (invisibleFollowTarget is { } follower)
        {
            // The widget works only in the Main view. In another one it is disabled and moved onto
            // the target of the previous step; if there is none, it stays where it was.
            follower.Enabled = shown == ViewNames.Main;
            if (!follower.Enabled && previousStep?.IndicatorTarget is { } earlier) follower.Object.Position = earlier.Position;
        }
    }
}
