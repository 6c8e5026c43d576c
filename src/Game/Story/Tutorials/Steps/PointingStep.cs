namespace PexloGames;

/// <summary>A step in a scene that has a text and can point at something.</summary>
public abstract class PointingStep : TutorialStepHost, ITutorialUIStep
{
    public int labelMaxWidth = 200;
    public bool showLabelInFixedPosition;
    public SceneObject? labelOverridePosition;
    public SceneObject? indicatorTarget;
    public Vector3 indicateFromDirection;

    public abstract string LabelText { get; }
    public int LabelMaxWidth => labelMaxWidth;
    public bool ShowLabelInFixedPosition => showLabelInFixedPosition;
    public SceneObject? LabelOverridePosition => labelOverridePosition;
    public virtual SceneObject? IndicatorTarget => indicatorTarget.Alive();
    public Vector3 IndicateFromDirection => indicateFromDirection;

    /// <summary>Sets the target. Null keeps the current one.</summary>
    public void SetIndicatorTarget(SceneObject? target) => indicatorTarget = target.Alive() ?? indicatorTarget;
}
