/*
 * Pairs a length with its unit without converting; the unit's text is its enum name, such as
 * "hours".
 */
namespace PexloGames;

public sealed class TimeInterval(double duration, TimeUnit unit)
{
    public double Duration { get; } = duration;
    public TimeUnit Unit { get; } = unit;

    public string UnitString() => Unit.ToString();
}
