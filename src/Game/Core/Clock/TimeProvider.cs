namespace PexloGames;

/// <summary>The real time by which everything that takes hours is measured. Tests can replace it.</summary>
public abstract class TimeProvider
{
    static readonly PerGame<TimeProvider?> instance = new(() => null);

    public static TimeProvider Instance
    {
        get => instance.Value ??= new UnbiasedTimeProvider();
        set => instance.Value = value ?? throw new ArgumentNullException(nameof(value));
    }

    public static DateTime Now => Instance.NowImpl();

    public static void ResetToDefault() => Instance = new UnbiasedTimeProvider();

    public static bool TimeHasPassed(DateTime finishTime) => Now > finishTime;

    /// <summary>
    /// Reads the stored end of a job of a known length. A date further away than that length was saved while the machine's clock was
    /// ahead, and is cut.
    /// </summary>
    public static DateTime EndOf(DateTime? storedEnd, TimeSpan length)
    {
        var latest = Now + length;
        return storedEnd < latest ? storedEnd.Value : latest;
    }

    public static DateTime EndOf(DateTime? storedEnd, float minutes) => EndOf(storedEnd, TimeSpan.FromMinutes(minutes));

    protected abstract DateTime NowImpl();
}
