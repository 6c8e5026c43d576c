/*
 * Shows popupToShow when the button on its object is clicked, or logs a warning if no live popup
 * is assigned.
 */
namespace PexloGames;

/// <summary>A button that opens a popup.</summary>
public sealed class GoToPopup : Component
{
    public PopupWindow? popupToShow;

    [ByName]
    public void ShowPopup()
    {
        if (popupToShow.Alive() is { } popup) popup.Show();
        else Debug.LogWarning("PopUp Button missing target Popup assignment!", Object);
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(ShowPopup);
}
