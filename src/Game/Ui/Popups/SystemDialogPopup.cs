namespace PexloGames;

/// <summary>A dialog with a question and up to three answers. Whoever opens it sets the texts and the actions.</summary>
public sealed partial class SystemDialogPopup : PopupWindow
{
    /// <summary>The dark layer behind the dialog.</summary>
    public Sprite? screenFill;
    public Label? headerLabel, bodyLabel;
    public Button? declineButton, acceptButton, closeButton;

    public Button? CloseButton => closeButton.Alive();

    public override bool GoesWhenHidden => true;

    public override void Show()
    {
        if (Showing) return;

        ListenToOtherPopups();
        ToggleAnswers(true);
        base.Show();
    }

    /// <summary>Disables the answers at once, so that none is pressed during the animation.</summary>
    public override void Hide()
    {
        ToggleAnswers(false);
        base.Hide();
    }

    /// <summary>A text that is no term is shown unchanged.</summary>
    public void SetHeaderTerm(string term) => Write(headerLabel, term);

    public void SetBodyTerm(string term) => Write(bodyLabel, term);

    public void SetDeclineButtonTerm(string term) => SetButtonTerm(declineButton, term);
    public void SetAcceptButtonTerm(string term) => SetButtonTerm(acceptButton, term);

    /// <summary>Replaces the action of the answer.</summary>
    public void AddDeclineCallback(Action callback) => declineButton.Alive()?.Clicks.Set(callback);
    public void AddAcceptCallback(Action callback) => acceptButton.Alive()?.Clicks.Set(callback);

    /// <summary>For what cannot be undone: no key accepts it by itself.</summary>
    public void AcceptOnlyByClick() => acceptButton.Alive()?.Object.Get<ButtonKey>().Alive()?.key = "";

    protected override void OnStarted()
    {
        base.OnStarted();
        acceptButton.Alive()?.Clicks.Add(static () => SoundManager.Instance?.PlayAcceptButton());
        declineButton.Alive()?.Clicks.Add(static () => SoundManager.Instance?.PlayRejectButton());
        CloseButton?.Clicks.Add(static () => SoundManager.Instance?.PlayBackButton());
        if (mainUI is { } ui) screenFill.Alive()?.AnchorTo(ui.uIRoot, -2, -2, 2, 2);
    }

    void ToggleAnswers(bool on)
    {
        declineButton.ToggleClickability(on);
        acceptButton.ToggleClickability(on);
        closeButton.ToggleClickability(on);
    }

    static void Write(Label? label, string term)
    {
        if (label.Alive() is { } words) DynamicLocalizedUILabel.On(words).SetTextFromTerm(term);
    }

    /// <summary>Hides a button without a text.</summary>
    static void SetButtonTerm(Button? button, string term)
    {
        if (button.Alive()?.Object.GetBelow<Label>(alsoInactive: true) is not { } label) return;

        Write(label, term);
        if (label.text == "") button!.Object.ActiveSelf = false;
    }
}
