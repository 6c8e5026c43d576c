namespace PexloGames;

/// <summary>A question with up to three answers. Whoever opens it gives it its texts and what the answers do.</summary>
[Unfinished("it does not show yet")]
public sealed class SystemDialogPopup : PopupWindow
{
    public Sprite? screenFill;
    public Label? headerLabel, bodyLabel;
    public Button? declineButton, acceptButton, closeButton;

    public Button? CloseButton => closeButton.Alive();

    public void SetHeaderTerm(string term) { }
    public void SetBodyTerm(string term) { }
    public void SetDeclineButtonTerm(string term) { }
    public void SetAcceptButtonTerm(string term) { }
    public void AddDeclineCallback(Action callback) { }
    public void AddAcceptCallback(Action callback) { }
    public void SetCloseCallback(Action callback) { }
    public void DisableDeclineButton() { }
    public SceneObject? GetAcceptButtonTransform() => acceptButton.Alive()?.Object;
}
