namespace PexloGames;

/// <summary>A button that closes the popup it belongs to.</summary>
public sealed class ClosePopupButton : Component
{
    /// <summary>True if the popups below are closed as well.</summary>
    public bool clearAndShowNothing;

    PopupWindow? popup;

    [ByName]
    public void PerformHide()
    {
        if (popup.Alive() is not { Showing: true } open) return;

        if (clearAndShowNothing) open.ClearPopup();
        else open.Hide();
    }

    protected override void OnCreated() => popup = Object.GetAbove<PopupWindow>();

    protected override void OnEnabled() => Object.Get<Button>()?.Clicks.Add(PerformHide);
}
