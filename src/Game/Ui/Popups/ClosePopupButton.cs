namespace PexloGames;

/// <summary>Closes the popup it lies in.</summary>
public sealed class ClosePopupButton : Component
{
    /// <summary>Popups below it do not come back.</summary>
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
