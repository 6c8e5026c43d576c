namespace PexloGames;

/// <summary>The player taps a dinosaur, so that its wheel opens.</summary>
public sealed class DinoContextWheelToggleStep : TutorialStepHost, ITutorialUIStep
{
    const float wheelHeight = -2.05f;

    public string labelText = "";
    public int labelMaxWidth = 200;
    public bool showLabelInFixedPosition;
    public SceneObject? labelOverridePosition;
    public SceneObject? indicatorTarget;
    public Vector3 indicateFromDirection;

    /// <summary>Follows the dinosaur unseen, so that there is something to point at.</summary>
    public Template invisibleUIOverlayPrefab = null!;

    UIFollowTarget? invisibleFollowTarget { get => field.Alive(); set; }

    public string LabelText => labelText;
    public int LabelMaxWidth => labelMaxWidth;
    public bool ShowLabelInFixedPosition => showLabelInFixedPosition;
    public SceneObject? LabelOverridePosition => labelOverridePosition;
    public SceneObject? IndicatorTarget => indicatorTarget.Alive();
    public Vector3 IndicateFromDirection => indicateFromDirection;

    public override void StartStep()
    {
        UnsubscribeEvents();
        base.StartStep();
        ContextWheelManager.Instance?.ContextWheelToggled += OnContextWheelToggled;
        if (TutorialDino.First is not { } first || MainSceneUIManager.Instance is not { uiOverlayDisplayer: { } overlays } ui) return;

        ui.mainViewNavigator?.MoveToLookAt(first.Object);
        invisibleFollowTarget = overlays.SpawnUIOverlayForTransform(first.Object, invisibleUIOverlayPrefab, null, 0);
        indicatorTarget = invisibleFollowTarget.Object;
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        ContextWheelManager.Instance?.ContextWheelToggled -= OnContextWheelToggled;
        Objects.Destroy(invisibleFollowTarget?.Object);
    }

    void OnContextWheelToggled(ContextWheelUnit wheel)
    {
        wheel.uIFollowHide.yOffset = wheelHeight;
        if (wheel is not DinoContextWheelUnit) return;

        UnsubscribeEvents();
        RaiseStepFinished();
    }
}
