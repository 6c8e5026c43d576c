/*
 * Writes the whole log anew from the messages of Chat at the start, on opening and on each new
 * message, and then decides where the scroll bar belongs. Typed text goes through SendChat to
 * Chat, which returns a reason if it refuses the line. The send button is enabled only while the
 * field holds text.
 */
namespace PexloGames;

/// <summary>The chat window with all lines and the input field.</summary>
public sealed class ChatUI : PopupWindow
{
    const float almostAtBottom = 0.99f;

    public Label chatLogText = null!;
    public TextInput chatInput = null!;
    public ChatProperties chatProperties = null!;
    public Button sendButton = null!;
    public ScrollView chatScrollView = null!;

    /// <summary>Shown while there are no lines.</summary>
    public SceneObject? emptyNote;

    /// <summary>
    /// True if the lines fitted without scrolling at the last update, by which UpdateChatMessages
    /// recognises the first overflow.
    /// </summary>
    bool scrolledToBottom = true;

    public override void Show()
    {
        base.Show();
        UpdateChatMessages();
        Start(TakeTyping());
    }

    public override void Hide()
    {
        chatInput.IsSelected = false;
        base.Hide();
    }

    [ByName]
    public void SendChat()
    {
        if (chatInput.Value == "") return;

        string refusal = Chat.Instance?.SendChatMessage(chatInput.Value) ?? "";
        if (refusal != "") Tell.Player(refusal);
        else if (Net.OfflineMode) Tell.Player(MenuSwitches.WhyAlone); // or he would wait for an answer
        if (refusal == "" || Chat.Instance is { IsBanned: true }) chatInput.Value = ""; // any other line stays, so that he can change it
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Hear(Chat.Instance?.NewChatMessage, Follow);
        chatInput.Changed.Add(ShowWhetherThereIsAnythingToSend);
        chatInput.Submitted.Add(SendChat);
        Hear(chatInput.Escaped, Hide);
        ShowWhetherThereIsAnythingToSend();
        UpdateChatMessages();
    }

    IEnumerator<Wait> TakeTyping()
    {
        // The field can be selected only once it is active. The wait also ends if the window is
        // hidden first, and then the field stays unselected.
        yield return Wait.Until(() => !Showing || chatInput.IsActive);
        chatInput.IsSelected = Showing;
    }

    void Follow(object? sender, EventArgs e) => UpdateChatMessages();

    void ShowWhetherThereIsAnythingToSend() => sendButton.Enabled = chatInput.Value != "";

    /// <summary>Scrolls to a new line, unless the player is reading older ones.</summary>
    void UpdateChatMessages()
    {
        chatLogText.text = string.Join('\n', (Chat.Instance?.GetChatMessages() ?? []).Select(chatProperties.CreateFormattedMessage));
        emptyNote.Alive()?.ActiveSelf = chatLogText.text == "";

        // Has to be read before the bars are updated and the position is reset. A value of 0.995
        // counts as the bottom, 0.98 as reading older lines.
        bool wasAtBottom = chatScrollView.verticalBar.Alive() is { Value: > almostAtBottom };
        chatScrollView.UpdateBars();
        float before = chatScrollView.verticalBar.Alive()?.Value ?? 0;
        chatScrollView.ResetPosition();
        if (chatScrollView.verticalBar.Alive() is not { } bar) return;

        bool fits = !chatScrollView.NeedsVerticalScrolling, hasJustOverflowed = !fits && scrolledToBottom;
        // While the lines fit, the bar stands at 0, so wasAtBottom is false when they first
        // overflow. hasJustOverflowed covers that case and scrolls down. Otherwise a player at the
        // bottom stays there, and one reading older lines gets his former value back after the
        // reset.
        bar.Value = fits ? 0 : wasAtBottom || hasJustOverflowed ? 1 : before;
        scrolledToBottom = fits;
    }
}
