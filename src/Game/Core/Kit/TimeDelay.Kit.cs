namespace PexloGames;

public partial class TimeDelay
{
    /// <summary>Finishes the job at once without payment.</summary>
    public void SkipTimer() => CompletionTime = DateTime.MinValue;

    public string GetCountdownStringLong() => GetCountdownString(useLongFormat: true);
}
