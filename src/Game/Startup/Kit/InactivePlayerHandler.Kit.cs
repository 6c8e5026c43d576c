namespace PexloGames;

public partial class InactivePlayerHandler
{
    const float SecondsUntilClosed = 1, SecondsUntilOpen = 2;

    [ByName] public void StartCloseTimer() => After(Wait.Seconds(SecondsUntilClosed), EndActivity);
    [ByName] public void StartKeepOpenTimer() => After(Wait.RealSeconds(SecondsUntilOpen), () => SetKeepOpen(true));
}
