namespace PexloGames;

/// <summary>A job that takes its time: a building, a piece of research. When the date has come, or the wait was skipped, it does what it was given to do and goes.</summary>
public sealed class TimeDelay : Component
{
    const float WAIT_BEFORE_DESTROY = 2, checkInterval = 0.5f;

    Routine? timerRoutine;
    Action? job;
    bool isOver;

    public string DescriptionTerm { get; set; } = "";
    public DateTime CompletionTime { get; set; }

    /// <summary>The whole length, in minutes.</summary>
    public float TotalTimeToWait { get; set; }

    /// <summary>In gems.</summary>
    public int SkipCost { get; set; }

    public void Initialise(string descriptionTerm, DateTime timeToReach, float totalTimerMins)
    {
        (DescriptionTerm, CompletionTime, TotalTimeToWait) = (descriptionTerm, timeToReach, totalTimerMins);
        SkipCost = DifficultyCurves.CalcGemSkipCost(totalTimerMins);
        Object.Name = descriptionTerm + Object.Name;
    }

    public void StartTimerForAction(Action? action)
    {
        job = action;
        timerRoutine = Start(Poll());

        IEnumerator<Wait> Poll()
        {
            do yield return Wait.Seconds(checkInterval);
            while (!TimeProvider.TimeHasPassed(CompletionTime));

            Complete();
        }
    }

    /// <summary>Pays for it, once, and has what was waited for. False if there are not enough gems, or nothing to wait for any more.</summary>
    public bool SkipTimeDelay() => !isOver && !TimeProvider.TimeHasPassed(CompletionTime) && Till.Pay(SupplyContainer.Instance.Gems, SkipCost, Complete);

    /// <summary>For nothing: its time has come.</summary>
    public void SkipTimer() => CompletionTime = DateTime.MinValue;

    /// <summary>The job is given up.</summary>
    public void StopTimer()
    {
        isOver = true;
        this.SafeStopCoroutine(timerRoutine);
        DestroySoon();
    }

    /// <summary>Only if nothing waits for the end; else it goes by itself.</summary>
    public void DestroyAfterDelay()
    {
        if (timerRoutine is null) DestroySoon();
    }

    public string GetCountdownString(bool useLongFormat = false) => new CountdownTimer(CompletionTime).GetCountdownString(useLongFormat);
    public string GetCountdownStringLong() => GetCountdownString(useLongFormat: true);
    public string GetCountdownStringShort() => GetCountdownString();

    void Complete()
    {
        StopTimer(); // first: it goes also if the job goes wrong
        job?.Invoke();
    }

    void DestroySoon() => Objects.Destroy(Object, WAIT_BEFORE_DESTROY);
}
