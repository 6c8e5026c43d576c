namespace PexloGames;

/// <summary>Takes a player who is away from the keys out of his room, so that others can have his place. He plays on offline until his next input.</summary>
public sealed partial class InactivePlayerHandler : Component
{
    const int framesUntilOffline = 3;

    InactivityTimer? inactivityTimer;
    Routine? goingOffline;

    /// <summary>True while the player does something that needs no input, and so must not count as away.</summary>
    public bool keepOpen { get; private set; }

    public void HandleInactivePlayer()
    {
        Debug.Log("inactive player");
        Net.Disconnect();
        goingOffline = After(Wait.Frames(framesUntilOffline), () => Net.OfflineMode = true);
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
        Debug.Log(open ? "SetKeepOpen on" : "SetKeepOpen off");
        if (open) inactivityTimer.Alive()?.StopTimer();
        else inactivityTimer.Alive()?.StartTimer(true);
    }

    /// <summary>The settings also keep the player's place, and he may have opened them in the meantime.</summary>
    void EndActivity() => SetKeepOpen(PlayerScreen.IsShowingView(ViewNames.Settings));

    protected override void OnStarted()
    {
        if (Object.Get<InactivityTimer>() is not { } timer) return;

        inactivityTimer = timer;
        Hear(timer.PlayerInactive, HandleInactivePlayer);
        Hear(timer.PlayerActive, HandleReactivePlayer);
        timer.StartTimer(true);
        FollowAnswers();
        if (Objects.First<MenuUI>() is not { } menu) return;

        Hear(menu.MenuShown, () => SetKeepOpen(true));
        Hear(menu.MenuHidden, () => SetKeepOpen(false));
    }

    /// <summary>Giving feedback or visiting the social network does not count as being away.</summary>
    void FollowAnswers()
    {
        if (Objects.First<EarlyFeedbackAsker>() is { } asker)
        {
            Hear(asker.FeedbackStarted, (_, _) => SetKeepOpen(true));
            Hear(asker.RateUsShown, (_, _) => SetKeepOpen(true));
            Hear(asker.FeedbackFinished, (_, _) => EndActivity());
        }
        if (Objects.First<SocialNetworkController>() is not { } network) return;

        Hear(network.SocialNetworkActivityStarted, () => SetKeepOpen(true));
        Hear(network.SocialNetworkActivityEnded, EndActivity);
    }
}
