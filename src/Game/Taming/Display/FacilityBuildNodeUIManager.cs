namespace PexloGames;

/// <summary>The sign over a place for a habitat: a flag while it is empty, a countdown while something is built.</summary>
public sealed class FacilityBuildNodeUIManager : Component
{
    public Button emptyFlagButton = null!;
    public TimeDelayUI constructionTimerOverlay = null!;

    public void ShowFlag() => Show(null);
    public void ShowTime(TimeDelay delay) => Show(delay);

    void Show(TimeDelay? delay)
    {
        constructionTimerOverlay.SetTimeDelay(delay);
        constructionTimerOverlay.Object.ActiveSelf = delay is not null;
        emptyFlagButton.Object.ActiveSelf = delay is null;
    }
}
