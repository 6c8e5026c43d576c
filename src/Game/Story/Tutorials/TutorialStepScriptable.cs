namespace PexloGames;

/// <summary>A step of a <see cref="TutorialScriptable"/>. Its progress is reset whenever it starts.</summary>
public abstract partial class TutorialStepScriptable : DataAsset, ITutorialStep
{
    /// <summary>How many times the player has to do it.</summary>
    public int neededProgress = 1;

    public Signal<ITutorialStep> StepFinished { get; } = new();

    public int currentProgress { get; protected set; }

    /// <summary>True while the step listens to what the player uses.</summary>
    public bool actionTargetSubscribed { get; protected set; }

    public bool IsComplete => currentProgress >= neededProgress;

    public virtual void StartStep() => ResetProgress();
    public abstract void UnsubscribeEvents();

    public void ResetProgress() => currentProgress = 0;

    protected void RaiseStepFinished() => StepFinished.Raise(this);

    /// <summary>Counts one action of the player. Returns true if the step is complete.</summary>
    protected bool CountAction()
    {
        currentProgress = Math.Min(currentProgress + 1, neededProgress);
        return IsComplete;
    }

    protected override void OnLoaded()
    {
        currentProgress = 0;
        actionTargetSubscribed = false;
    }
}
