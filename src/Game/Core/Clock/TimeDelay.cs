namespace PexloGames;

/// <summary>A job that takes real time, such as a building or research. It runs its action when the time is over or the wait was skipped.</summary>
public sealed partial class TimeDelay : Component
{
    const float WAIT_BEFORE_DESTROY = 2, checkInterval = 0.5f;

    Routine? timerRoutine;
    Action? job;
    bool isOver;

    public string DescriptionTerm { get; set; } = "";
    public DateTime CompletionTime { get; set; }

    /// <summary>The length of the whole job in minutes.</summary>
    public float TotalTimeToWait { get; set; }

    /// <summary>Negative when the time is over.</summary>
    public TimeSpan Left => CompletionTime - TimeProvider.Now;

    /// <summary>From 0 to 1.</summary>
    public float ShareDone => TotalTimeToWait > 0 ? Math.Clamp((float)(1 - Left.TotalMinutes / TotalTimeToWait), 0, 1) : Left > TimeSpan.Zero ? 0 : 1;

    /// <summary>The price in gems of finishing at once.</summary>
    public int SkipCost { get; set; }

    public void Initialise(string descriptionTerm, DateTime timeToReach, float totalTimerMins)
    {
        DescriptionTerm = descriptionTerm;
        CompletionTime = timeToReach;
        TotalTimeToWait = totalTimerMins;
        SkipCost = DifficultyCurves.CalcGemSkipCost(totalTimerMins);
        Object.Name = descriptionTerm + Object.Name;
    }

    /// <summary>For a job whose result waits to be collected when the time is over: only who skips it gets the result at once.</summary>
    public void CollectWhenSkipped(Action collect) => job = collect;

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

    /// <summary>Pays gems to finish the job at once. False if there are not enough gems or the job is over.</summary>
    public bool SkipTimeDelay() => !isOver && !TimeProvider.TimeHasPassed(CompletionTime) && Till.Pay(SupplyContainer.Instance.Gems, SkipCost, Complete);

    /// <summary>Cancels the job: its action never runs.</summary>
    public void StopTimer()
    {
        isOver = true;
        this.SafeStopCoroutine(timerRoutine);
        DestroySoon();
    }

    /// <summary>Removes a job that nothing waits for. A job with a running timer removes itself at its end.</summary>
    public void DestroyAfterDelay()
    {
        if (timerRoutine is null) DestroySoon();
    }

    public string GetCountdownString(bool useLongFormat = false) => new CountdownTimer(CompletionTime).GetCountdownString(useLongFormat);
    public string GetCountdownStringShort() => GetCountdownString();

    void Complete()
    {
        StopTimer(); // before the action, so that a job whose action fails is removed as well
        job?.Invoke();
    }

    void DestroySoon() => Objects.Destroy(Object, WAIT_BEFORE_DESTROY);
}
