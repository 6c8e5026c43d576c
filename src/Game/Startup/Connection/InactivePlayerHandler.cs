namespace PexloGames;

/// <summary>Gives the place of a player who has gone away to others: the game goes on offline until he is back.</summary>
public sealed class InactivePlayerHandler : Component
{
    const int FramesUntilOffline = 3;
    const float SecondsUntilClosed = 1, SecondsUntilOpen = 2;

    InactivityTimer? inactivityTimer;
    Routine? goingOffline;

    /// <summary>The player is busy with something that needs no input.</summary>
    public bool keepOpen { get; private set; }

    public void HandleInactivePlayer()
    {
        Debug.Log("inactive player");
        Net.Disconnect();
        goingOffline = After(Wait.Frames(FramesUntilOffline), () => Net.OfflineMode = true);
    }

    public void HandleReactivePlayer()
    {
        Debug.Log("reactive player");
        Stop(goingOffline);
        Net.OfflineMode = false;
    }

    [ByName]
    public void SetKeepOpen(bool open)
    {
        keepOpen = open;
        Debug.LogWarning(open ? "SetKeepOpen on" : "SetKeepOpen off");
        if (open) inactivityTimer.Alive()?.StopTimer();
        else inactivityTimer.Alive()?.StartTimer(true);
    }

    [ByName] public void StartCloseTimer() => After(Wait.Seconds(SecondsUntilClosed), EndActivity);
    [ByName] public void StartKeepOpenTimer() => After(Wait.RealSeconds(SecondsUntilOpen), () => SetKeepOpen(true));

    /// <summary>He may have opened the settings meanwhile.</summary>
    void EndActivity() => SetKeepOpen(MainSceneUIManager.Instance?.CurrentViewName == ViewNames.Settings);

    protected override void OnStarted()
    {
        if (Object.Get<InactivityTimer>() is not { } timer) return;

        inactivityTimer = timer;
        timer.PlayerInactive += HandleInactivePlayer;
        timer.PlayerActive += HandleReactivePlayer;
        timer.StartTimer(true);
        FollowAnswers();
        if (Objects.First<MenuUI>() is not { } menu) return;

        menu.MenuShown += () => SetKeepOpen(true);
        menu.MenuHidden += () => SetKeepOpen(false);
    }

    /// <summary>Who gives his opinion, or is away in the social network, is not idle.</summary>
    void FollowAnswers()
    {
        if (Objects.First<EarlyFeedbackAsker>() is { } asker)
        {
            asker.FeedbackStarted += (_, _) => SetKeepOpen(true);
            asker.RateUsShown += (_, _) => SetKeepOpen(true);
            asker.FeedbackFinished += (_, _) => EndActivity();
        }
        if (Objects.First<SocialNetworkController>() is not { } network) return;

        network.SocialNetworkActivityStarted += () => SetKeepOpen(true);
        network.SocialNetworkActivityEnded += EndActivity;
    }

    protected override void OnDestroyed()
    {
        if (inactivityTimer.Alive() is not { } timer) return;

        timer.PlayerInactive -= HandleInactivePlayer;
        timer.PlayerActive -= HandleReactivePlayer;
    }
}
