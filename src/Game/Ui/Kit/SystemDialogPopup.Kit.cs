/*
 * Lets callers set what closing does and limit or find the other buttons.
 */
namespace PexloGames;

public partial class SystemDialogPopup
{
    /// <summary>
    /// Hide runs before the callback, so the callback acts on a popup that was already told to
    /// hide.
    /// </summary>
    public void SetCloseCallback(Action callback) => CloseButton?.Clicks.Set(() =>
    {
        Hide();
        callback();
    });

    public void DisableDeclineButton() => declineButton.ToggleClickability(false);
    public SceneObject? GetAcceptButtonTransform() => acceptButton.Alive()?.Object;
}
