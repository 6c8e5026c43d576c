/*
 * Carries a timer's id, finish time and total time to event listeners.
 */
namespace PexloGames;

public sealed class TimerEventArgs(int id, DateTime timerFinishTime, float totalTime) : IntIdEventArgs(id)
{
    public DateTime TimerFinishTime { get; } = timerFinishTime;
    public float TotalTime { get; } = totalTime;
}
