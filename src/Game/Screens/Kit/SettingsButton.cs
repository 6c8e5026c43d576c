/*
 * OnStarted connects TogglePopup to the Button on the same object. A click only ever shows the
 * window, and without one it logs a warning.
 */
namespace PexloGames;

/// <summary>Opens the settings popup.</summary>
public sealed class SettingsButton : ToggleEffectEventEmitter
{
    public PopupWindow? targetWindow;

    [ByName]
    public void TogglePopup()
    {
        if (targetWindow.Alive() is { } window) window.Show();
        else Debug.LogWarning("No Settings Parent Set!", Object);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Object.Get<Button>()?.Clicks.Add(TogglePopup);
    }
}
