namespace PexloGames;

/// <summary>The player presses Ride on a dinosaur's wheel. There is nothing else on it meanwhile.</summary>
public sealed class SelectContextWheelButtonStep : TutorialStepHost, ITutorialUIStep
{
    const string rideButton = "UI-Ride Button";

    public string labelText = "";
    public int labelMaxWidth = 200;
    public bool showLabelInFixedPosition;
    public SceneObject? labelOverridePosition;
    public SceneObject? indicatorTarget;
    public Vector3 indicateFromDirection;

    Rider? heardRider;

    /// <summary>The one that was opened last.</summary>
    public DinoContextWheelUnit? cachedContextWheel { get => field.Alive(); private set; }

    public string LabelText => labelText;
    public int LabelMaxWidth => labelMaxWidth;
    public bool ShowLabelInFixedPosition => showLabelInFixedPosition;
    public SceneObject? LabelOverridePosition => labelOverridePosition;
    public SceneObject? IndicatorTarget => indicatorTarget.Alive();
    public Vector3 IndicateFromDirection => indicateFromDirection;

    IEnumerable<ContextWheelElementSettings> Elements => cachedContextWheel?.uIContextWheelHorseSerializable.contextWheelElements ?? Enumerable.Empty<ContextWheelElementSettings>();

    public override void StartStep()
    {
        base.StartStep();
        HearWheels();
        heardRider.Alive()?.OnMountedDinoChanged -= OnMountedDinoChanged;
        heardRider = Game.LocalRider;
        heardRider.Alive()?.OnMountedDinoChanged += OnMountedDinoChanged;
        PointAtRide();
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        ContextWheelManager.Instance?.ContextWheelToggled -= CacheContextWheel;
        heardRider.Alive()?.OnMountedDinoChanged -= OnMountedDinoChanged;
        foreach (var element in Elements) element.buttonToUse.Alive()?.Get<ContextButton>()?.TutorialHidden = false;
    }

    protected override void OnStarted() => HearWheels();

    void HearWheels()
    {
        if (ContextWheelManager.Instance is not { } wheels) return;

        wheels.ContextWheelToggled -= CacheContextWheel;
        wheels.ContextWheelToggled += CacheContextWheel;
    }

    /// <summary>Whoever has not opened a wheel yet is shown the button when he does.</summary>
    void CacheContextWheel(ContextWheelUnit wheel)
    {
        if (wheel is not DinoContextWheelUnit ofDino) return;

        cachedContextWheel = ofDino;
        if (TutorialManager.Instance is not { } manager || manager.CurrentStep != this) return;

        PointAtRide();
        manager.ShowUIForStep(this);
    }

    void PointAtRide()
    {
        foreach (var element in Elements)
        {
            if (element.buttonToUse.Alive() is not { } button) continue;

            bool isRide = button.Name == rideButton;
            if (isRide) indicatorTarget = button;
            button.Get<ContextButton>()?.TutorialHidden = !isRide;
        }
    }

    void OnMountedDinoChanged()
    {
        UnsubscribeEvents();
        RaiseStepFinished();
    }
}
