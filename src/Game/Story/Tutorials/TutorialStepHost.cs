namespace PexloGames;

/// <summary>A step of an <see cref="InSceneTutorial"/>.</summary>
public abstract class TutorialStepHost : Component, ITutorialStep
{
    /// <summary>How often the player has to do it.</summary>
    public int neededProgress = 1;
    public Calls onStepComplete = new();

    /// <summary>The game stands still until it is done.</summary>
    public bool pauseTime;

    /// <summary>Seconds for the view to come round to what the words are about, before the game stands still.</summary>
    public float pausesAfter;

    bool hasPaused;

    public event Action<ITutorialStep>? StepFinished;

    public int currentProgress { get; protected set; }

    /// <summary>It hears what the player does.</summary>
    public bool actionTargetSubscribed { get; protected set; }

    public bool IsComplete => currentProgress >= neededProgress;

    /// <summary>A tutorial that is broken off in the middle does not leave the game standing still.</summary>
    public virtual void UnsubscribeEvents() => ResumeTime();

    public virtual void StartStep()
    {
        ResetProgress();
        if (!pauseTime) return;

        hasPaused = true;
        if (pausesAfter > 0) After(Wait.RealSeconds(pausesAfter), StopTime);
        else StopTime();
    }

    public void ResetProgress() => (actionTargetSubscribed, currentProgress) = (false, 0);

    protected void RaiseStepFinished()
    {
        ResumeTime();
        StepFinished?.Invoke(this);
        onStepComplete.Run();
    }

    /// <summary>The player has done it once. Says whether that is enough.</summary>
    protected bool CountAction()
    {
        currentProgress = Math.Min(currentProgress + 1, neededProgress);
        return IsComplete;
    }

    protected override void OnDestroyed() => UnsubscribeEvents();

    void StopTime()
    {
        if (hasPaused) TimeScaleUtility.Pause(this);
    }

    void ResumeTime()
    {
        if (!hasPaused) return;

        hasPaused = false;
        TimeScaleUtility.Resume(this);
    }
}
