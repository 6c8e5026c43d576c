namespace PexloGames;

/// <summary>The machine's time, unmoved by whoever sets its clock while the game runs.</summary>
public sealed class UnbiasedTimeProvider : TimeProvider
{
    protected override DateTime NowImpl() => Platform.Now;
}
