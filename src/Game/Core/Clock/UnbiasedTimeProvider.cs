namespace PexloGames;

/// <summary>The machine's time at the start plus the time since then, so that changing the system clock during the game has no effect.</summary>
public sealed class UnbiasedTimeProvider : TimeProvider
{
    protected override DateTime NowImpl() => Platform.Now;
}
