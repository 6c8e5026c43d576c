namespace PexloGames;

/// <summary>Asks the player to rate the game in the store.</summary>
public sealed partial class RateUsPanel : PopupWindow
{
    /// <summary>Raised when the panel is closed, with or without an answer.</summary>
    public Signal RateUsHidden { get; } = new();

    public override bool GoesWhenHidden => true;

    public static void OpenRateLink() => Platform.OpenUrl(MakersPages.StorePage);

    public override void Show()
    {
        ListenToOtherPopups();
        Hear(Closed, TellHidden);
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

    void TellHidden() => RateUsHidden.Raise();
}
