/*
 * Looks up its popup above itself once, at creation, and hides it on a click.
 */
namespace PexloGames;

/// <summary>A button that closes the popup it belongs to.</summary>
public sealed partial class ClosePopupButton : Component
{
    PopupWindow? popup;

    [ByName]
    public void PerformHide()
    {
        CloseAll();
        // One hidden by a later popup is skipped, since Hide would clear it.
        if (popup.Alive() is { Showing: true } open) open.Hide();
    }

    partial void CloseAll();

    protected override void OnCreated() => popup = Object.GetAbove<PopupWindow>();

    protected override void OnEnabled() => Object.Get<Button>()?.Clicks.Add(PerformHide);
}
