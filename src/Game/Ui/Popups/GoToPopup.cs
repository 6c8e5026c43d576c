namespace PexloGames;

/// <summary>A button that opens a popup.</summary>
[Unfinished("it does nothing yet")]
public sealed class GoToPopup : Component
{
    public PopupWindow? popupToShow;

    [ByName] public void ShowPopup() { }
}
