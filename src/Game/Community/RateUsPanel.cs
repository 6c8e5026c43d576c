namespace PexloGames;

/// <summary>Asks a player who likes the game to rate it where he got it.</summary>
public sealed class RateUsPanel : PopupWindow
{
    public Button rateUsButton = null!, closeButton = null!;
    public Label wonHeadingLabel = null!;

    /// <summary>The player has answered, either way, or something else has closed it.</summary>
    public event Action? RateUsHidden;

    public override bool GoesWhenHidden => true;

    public static void OpenRateLink() => Platform.OpenUrl(MakersPages.StorePage);

    public override void Show()
    {
        ListenToOtherPopups();
        Closed -= TellHidden;
        Closed += TellHidden;
        base.Show();
    }

    [ByName] public void RateUs() => OpenRateLinkAndHide();
    [ByName] public void Close() => Hide();

    [ByName]
    public void OpenRateLinkAndHide()
    {
        OpenRateLink();
        Hide();
    }

    void TellHidden() => RateUsHidden?.Invoke();
}
