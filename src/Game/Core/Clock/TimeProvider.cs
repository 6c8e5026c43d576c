namespace PexloGames;

/// <summary>The clock on the wall, by which everything that takes hours is measured. Another one can be put up, to test such things.</summary>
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

    /// <summary>The end of a job of that length: never further away than that, though it was begun by a clock that was ahead.</summary>
    public static DateTime EndOf(DateTime? storedEnd, TimeSpan length) => Now + length is var latest && storedEnd < latest ? storedEnd.Value : latest;
    public static DateTime EndOf(DateTime? storedEnd, float minutes) => EndOf(storedEnd, TimeSpan.FromMinutes(minutes));

    protected abstract DateTime NowImpl();
}
