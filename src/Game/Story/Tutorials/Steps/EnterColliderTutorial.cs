namespace PexloGames;

/// <summary>The player comes to a place.</summary>
public sealed class EnterColliderTutorial : TutorialStepHost, ITutorialUIStep
{
    public string labelText = "";
    public int labelMaxWidth = 200;
    public bool showLabelInFixedPosition;
    public SceneObject? labelOverridePosition;
    public SceneObject? indicatorTarget;
    public Vector3 indicateFromDirection;

    public bool stepFinished { get; private set; } = true;

    public string LabelText => labelText;
    public int LabelMaxWidth => labelMaxWidth;
    public bool ShowLabelInFixedPosition => showLabelInFixedPosition;
    public SceneObject? LabelOverridePosition => labelOverridePosition;
    public SceneObject? IndicatorTarget => indicatorTarget.Alive();
    public Vector3 IndicateFromDirection => indicateFromDirection;

    public override void StartStep()
    {
        base.StartStep();
        stepFinished = false;
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (stepFinished || other.Object.GetBelow<Rider>() is not { isOtherPvPRider: false }) return;

        stepFinished = true;
        RaiseStepFinished();
    }
}
