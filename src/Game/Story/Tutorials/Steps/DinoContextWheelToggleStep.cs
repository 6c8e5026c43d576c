namespace PexloGames;

/// <summary>Waits until the player clicks a dinosaur and its menu wheel opens.</summary>
public sealed class DinoContextWheelToggleStep : EventStep
{
    const float wheelHeight = -2.05f;

    /// <summary>An invisible widget that follows the dinosaur, for the marker to point at.</summary>
    public Template invisibleUIOverlayPrefab = null!;

    UIFollowTarget? invisibleFollowTarget { get => field.Alive(); set; }

    public override void StartStep()
    {
        base.StartStep();
        Hear(ContextWheelManager.Instance?.ContextWheelToggled, OnContextWheelToggled);
        invisibleFollowTarget = TutorialDino.Mark(invisibleUIOverlayPrefab);
        SetIndicatorTarget(invisibleFollowTarget?.Object);
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        Unhear(ContextWheelManager.Instance?.ContextWheelToggled, OnContextWheelToggled);
        Objects.Destroy(invisibleFollowTarget?.Object);
    }

    /// <summary>A wheel that was open before has its target already, and opens again without an event.</summary>
    protected override void Tick()
    {
        if (IsWaiting && ContextWheelManager.Instance?.OpenDinoWheel is { } wheel) OnContextWheelToggled(wheel);
    }

    void OnContextWheelToggled(ContextWheelUnit wheel)
    {
        wheel.uIFollowHide.yOffset = wheelHeight;
        if (wheel is DinoContextWheelUnit) Finish();
    }
}
