/*
 * Clears TimeDelayFinished for all listeners, not just the caller's own.
 */
namespace PexloGames;

public partial class TimeDelayUI
{
    public void ResetOnTimeDelaySubscriptions() => TimeDelayFinished.Clear();
}
