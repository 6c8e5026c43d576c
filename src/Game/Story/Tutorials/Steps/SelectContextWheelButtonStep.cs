namespace PexloGames;

/// <summary>Waits until the player presses Ride on a dinosaur's menu wheel. The other buttons are hidden meanwhile.</summary>
public sealed class SelectContextWheelButtonStep : EventStep
{
    const string rideButton = "UI-Ride Button";

    Rider? heardRider;

    /// <summary>The menu wheel that was opened last.</summary>
    public DinoContextWheelUnit? cachedContextWheel { get => field.Alive(); private set; }

    IEnumerable<ContextWheelElementSettings> Elements =>
        cachedContextWheel?.uIContextWheelHorseSerializable.contextWheelElements ?? Enumerable.Empty<ContextWheelElementSettings>();

    public override void StartStep()
    {
        base.StartStep();
        HearWheels();
        heardRider = Game.LocalRider;
        Hear(heardRider.Alive()?.OnMountedDinoChanged, Finish);
        PointAtRide();
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        Unhear(ContextWheelManager.Instance?.ContextWheelToggled, CacheContextWheel);
        Unhear(heardRider.Alive()?.OnMountedDinoChanged, Finish);
        ShowAllButtons();
    }

    protected override void OnStarted() => HearWheels();

    void HearWheels() => Hear(ContextWheelManager.Instance?.ContextWheelToggled, CacheContextWheel);

    /// <summary>Marks the button when the player opens a menu wheel after the step has started.</summary>
    void CacheContextWheel(ContextWheelUnit wheel)
    {
        if (wheel is not DinoContextWheelUnit ofDino) return;

        ShowAllButtons(); // he may have clicked another dinosaur, which has a wheel of its own
        cachedContextWheel = ofDino;
        if (!IsWaiting) return;

        PointAtRide();
        TutorialManager.Instance?.ShowUIForStep(this);
    }

    void ShowAllButtons()
    {
        foreach (var element in Elements) element.buttonToUse.Alive()?.Get<ContextButton>()?.TutorialHidden = false;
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
}
