namespace PexloGames;

/// <summary>A clock for tests, which stands still until it is moved on.</summary>
public sealed class MockTimeProvider : TimeProvider
{
    DateTime currentTime = Now;

    public void AddSeconds(float seconds) => currentTime = currentTime.AddSeconds(seconds);
    public void AddMinutes(float minutes) => currentTime = currentTime.AddMinutes(minutes);
    public void AddHours(float hours) => currentTime = currentTime.AddHours(hours);
    public void AddDays(float days) => currentTime = currentTime.AddDays(days);

    protected override DateTime NowImpl() => currentTime;
}
