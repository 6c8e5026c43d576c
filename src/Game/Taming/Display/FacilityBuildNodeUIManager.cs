namespace PexloGames;

/// <summary>The sign over a place for a habitat: a flag while it is empty, a countdown while something is built.</summary>
public sealed class FacilityBuildNodeUIManager : Component
{
    /// <summary>The countdown stands over the entrance, as the habitat's own sign will, or it would hide the work.</summary>
    const float toEntrance = 13;

    public Button emptyFlagButton = null!;
    public TimeDelayUI constructionTimerOverlay = null!;

    public void ShowFlag() => Show(null);
    public void ShowTime(TimeDelay delay) => Show(delay);

    void Show(TimeDelay? delay)
    {
        constructionTimerOverlay.SetTimeDelay(delay);
        constructionTimerOverlay.Object.ActiveSelf = delay is not null;
        emptyFlagButton.Object.ActiveSelf = delay is null;
        Object.Get<UIFollowTarget>()?.SetOffsetZ(delay is null ? 0 : toEntrance);

        // Other signs make room for what is shown.
        if (Object.Get<Widget>() is { } sign && (delay is null ? emptyFlagButton.Object : constructionTimerOverlay.Object).Get<Widget>() is { } shown)
            (sign.width, sign.height) = (shown.width, shown.height);
    }
}
