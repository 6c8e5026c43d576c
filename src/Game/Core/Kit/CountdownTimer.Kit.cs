/*
 * Tells whether the end time has passed and splits the time left into parts for display.
 */
namespace PexloGames;

public partial class CountdownTimer
{
    public bool HasFinished => TimeProvider.TimeHasPassed(EndTime);

    TimeSpan Remaining => EndTime - TimeProvider.Now;

    /// <summary>
    /// These are parts, not totals: 25 hours left give 1 day and 1 hour. They turn negative after
    /// the end time.
    /// </summary>
    public int GetRemainingDays() => Remaining.Days;
    public int GetRemainingHours() => Remaining.Hours;
    public int GetRemainingMinutes() => Remaining.Minutes;
    public int GetRemainingSeconds() => Remaining.Seconds;
}
