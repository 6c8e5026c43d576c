namespace PexloGames;

/// <summary>Creates the <see cref="TimeDelay"/> of every job.</summary>
[Order(Created = -700)]
public sealed class TimeDelaySpawner : Component
{
    static readonly PerGame<TimeDelaySpawner?> instance = new(() => null);

    public Template timeDelayTemplate = null!;

    public static TimeDelaySpawner Instance => instance.Value.Alive()!;

    /// <summary>Creates a job without an action: the caller says what happens at its end.</summary>
    public TimeDelay SpawnTimeDelay(string descriptionTerm, DateTime timeToReach, float totalTimerMins)
    {
        var delay = Objects.Copy(timeDelayTemplate, Object).Get<TimeDelay>()!;
        delay.Initialise(descriptionTerm, timeToReach, totalTimerMins);
        return delay;
    }

    public TimeDelay SpawnTimeDelay(string term, DateTime finishTime, float totalTime, Action actionWhenFinished)
    {
        var delay = SpawnTimeDelay(term, finishTime, totalTime);
        delay.StartTimerForAction(actionWhenFinished);
        return delay;
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this)) Objects.Destroy(Object);
    }
}
