/*
 * TimeInterval.UnitString returns these names as text, so renaming one changes that text.
 */
namespace PexloGames;

public enum TimeUnit { seconds, minutes, hours, days }
