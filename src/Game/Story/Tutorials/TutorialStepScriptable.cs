namespace PexloGames;

/// <summary>A step of a <see cref="TutorialScriptable"/>. What it remembers begins anew with every start.</summary>
public abstract class TutorialStepScriptable : DataAsset, ITutorialStep
{
    /// <summary>How often the player has to do it.</summary>
    public int neededProgress = 1;

    /// <summary>The player stands still meanwhile.</summary>
    public bool disableMovement;

    public event Action<ITutorialStep>? StepFinished;

    public int currentProgress { get; protected set; }

    /// <summary>It hears what the player does.</summary>
    public bool actionTargetSubscribed { get; protected set; }

    public bool IsComplete => currentProgress >= neededProgress;

    public virtual void StartStep() => ResetProgress();
    public abstract void UnsubscribeEvents();

    public void ResetProgress() => currentProgress = 0;

    protected void RaiseStepFinished() => StepFinished?.Invoke(this);

    /// <summary>The player has done it once. Says whether that is enough.</summary>
    protected bool CountAction()
    {
        currentProgress = Math.Min(currentProgress + 1, neededProgress);
        return IsComplete;
    }

    protected override void OnLoaded() => (currentProgress, actionTargetSubscribed) = (0, false);
}
