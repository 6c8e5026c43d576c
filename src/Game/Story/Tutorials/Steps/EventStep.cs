namespace PexloGames;

/// <summary>A step in a scene that waits for an event. Events before the step has started or after it has ended are ignored.</summary>
public abstract class EventStep : PointingStep
{
    public string labelText = "";

    public override string LabelText => labelText;

    protected bool IsWaiting { get; private set; }

    public override void StartStep()
    {
        UnsubscribeEvents();
        base.StartStep();
        IsWaiting = true;
    }

    public override void UnsubscribeEvents()
    {
        base.UnsubscribeEvents();
        IsWaiting = false;
    }

    protected void Finish()
    {
        if (!IsWaiting) return;

        UnsubscribeEvents();
        RaiseStepFinished();
    }
}
