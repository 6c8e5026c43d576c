namespace PexloGames;

/// <summary>A step of an <see cref="InSceneTutorial"/>.</summary>
public abstract class TutorialStepHost : Component, ITutorialStep
{
    /// <summary>How many times the player has to do it.</summary>
    public int neededProgress = 1;
    public Calls onStepComplete = new();

    /// <summary>True if the game pauses until the step is done.</summary>
    public bool pauseTime;

    /// <summary>Seconds before the pause, in which the camera can turn to the target.</summary>
    public float pausesAfter;

    bool hasPaused;

    public Signal<ITutorialStep> StepFinished { get; } = new();

    public int currentProgress { get; protected set; }

    /// <summary>True while the step listens to what the player uses.</summary>
    public bool actionTargetSubscribed { get; protected set; }

    public bool IsComplete => currentProgress >= neededProgress;

    /// <summary>Also resumes a paused game, in case the tutorial ends early.</summary>
    public virtual void UnsubscribeEvents() => ResumeTime();

    public virtual void StartStep()
    {
        ResetProgress();
        if (!pauseTime) return;

        hasPaused = true;
        if (pausesAfter > 0) After(Wait.RealSeconds(pausesAfter), StopTime);
        else StopTime();
    }

    public void ResetProgress()
    {
        actionTargetSubscribed = false;
        currentProgress = 0;
    }

    protected void RaiseStepFinished()
    {
        ResumeTime();
        StepFinished.Raise(this);
        onStepComplete.Run();
    }

    /// <summary>Counts one action of the player. Returns true if the step is complete.</summary>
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
