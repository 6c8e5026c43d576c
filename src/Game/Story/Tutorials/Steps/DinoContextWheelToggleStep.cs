namespace PexloGames;

/// <summary>The player taps a dinosaur, so that its wheel opens.</summary>
public sealed class DinoContextWheelToggleStep : EventStep
{
    const float wheelHeight = -2.05f;

    /// <summary>Follows the dinosaur unseen, so that there is something to point at.</summary>
    public Template invisibleUIOverlayPrefab = null!;

    UIFollowTarget? invisibleFollowTarget { get => field.Alive(); set; }

    public override void StartStep()
    {
        base.StartStep();
        ContextWheelManager.Instance?.ContextWheelToggled += OnContextWheelToggled;
        invisibleFollowTarget = TutorialDino.Mark(invisibleUIOverlayPrefab);
        SetIndicatorTarget(invisibleFollowTarget?.Object);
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
        if (wheel is DinoContextWheelUnit) Finish();
    }
}
