/*
 * Counts on from the last written value, or from 0 if there is none.
 */
namespace PexloGames;

public partial class NumberDisplayLabel
{
    public void IncrementDisplayOfCurrentValue(int increment, bool instantly) => UpdateDisplay(written ?? 0, (written ?? 0) + increment, instantly);
}
