/*
 * Delays two actions: EndActivity by 1 second of Wait.Seconds, and SetKeepOpen(true) by 2 seconds
 * of Wait.RealSeconds.
 */
namespace PexloGames;

public partial class InactivePlayerHandler
{
    const float secondsUntilClosed = 1, secondsUntilOpen = 2;

    [ByName] public void StartCloseTimer() => After(Wait.Seconds(secondsUntilClosed), EndActivity);
    [ByName] public void StartKeepOpenTimer() => After(Wait.RealSeconds(secondsUntilOpen), () => SetKeepOpen(true));
}
