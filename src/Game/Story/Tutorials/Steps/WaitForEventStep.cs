namespace PexloGames;

/// <summary>Waits until somebody tells it that the thing has happened. That counts once, however often its tutorial runs.</summary>
public sealed class WaitForEventStep : TutorialStepHost, ITutorialUIStep
{
    const int width = 200;

    public string labelText = "";
    public bool showLabelInFixedPos;
    public SceneObject? labelOverridePos;
    public SceneObject? indicatorTarget;

    public bool stepFinished { get; private set; }

    public string LabelText => labelText;
    public int LabelMaxWidth => width;
    public bool ShowLabelInFixedPosition => showLabelInFixedPos || IndicatorTarget is null;
    public SceneObject? LabelOverridePosition => labelOverridePos;
    public SceneObject? IndicatorTarget => indicatorTarget.Alive();
    public Vector3 IndicateFromDirection => Vector3.Zero;

    [ByName]
    public void EventOccurred()
    {
        if (!CountAction() || stepFinished) return;

        stepFinished = true;
        RaiseStepFinished();
    }

    public void SetIndicatorTarget(SceneObject? target) => indicatorTarget = target.Alive() ?? indicatorTarget;
}
