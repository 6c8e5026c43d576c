/*
 * Keeps a label filled with the newest chat lines. It subscribes to the chat's NewChatMessage once
 * started, and each event leads through Hear to UpdateLatestMessages, which rebuilds the whole
 * text. latestChatMessagesShown is flipped by the hide button and stops Hear while the lines are
 * hidden, so unhiding has to rebuild the label itself. Players who are not over 13 don't get the
 * button that opens the chat.
 */
namespace PexloGames;

/// <summary>The latest lines of the chat on the play screen, with buttons to open the chat and to turn it off.</summary>
public sealed class ChatPreviewParent : UIParent
{
    const int LATEST_MSG_MAX_LINES = 3;

    static readonly PerGame<ChatPreviewParent?> instance = new(() => null);

    public Label latestMessages = null!;

    /// <summary>The part that the player can hide.</summary>
    public SceneObject chatShownParent = null!;
    public Button showHideChatButton = null!;
    public ChatProperties chatProperties = null!;
    public SceneObject chatOpenButton = null!, chatPreviewParent = null!, hideButton = null!;

    ChatUI? chatPopup;
    LabelSwitcher? caption;
    bool latestChatMessagesShown = true;

    public static ChatPreviewParent? Instance => instance.Value.Alive();

    static bool canShowChat => PlayerAge.IsOver13;

    [ByName] public void ShowChatPopup() => chatPopup.Alive()?.Show();

    [ByName]
    public void SwitchShowHideChatElements()
    {
        // The field still holds the state before the click, so true means that the part is now
        // being hidden. It is flipped only after everything that reads it.
        var check = chatShownParent.Get<ShowUICheck>() ?? chatShownParent.Add<ShowUICheck>();
        check.keepDisabled = latestChatMessagesShown;
        if (latestChatMessagesShown) UIFramework.Instance?.MoveOutChildren(Object, [hideButton]);
        else
        {
            chatShownParent.ActiveSelf = true;
            UpdateLatestMessages();
            UIFramework.Instance?.MoveInChildren(Object, ignoreChildren: canShowChat ? [hideButton] : [hideButton, chatOpenButton]);
        }
        caption.Alive()?.SwitchLabel();
        latestChatMessagesShown = !latestChatMessagesShown;
        SoundManager.Instance?.PlayForwardButton();
    }

    public override void ShowChildren()
    {
        if (canShowChat) UpdateLatestMessages();
        UIFramework.Instance?.MoveInChildren(Object, ignoreChildren: canShowChat ? null : [chatOpenButton]);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        instance.Claim(this);
        caption = showHideChatButton.Object.GetBelow<LabelSwitcher>(alsoInactive: true);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        chatPopup = Objects.First<ChatUI>();
        Chat.Instance?.NewChatMessage += Hear;
        // Lines that came before the subscription raised no event here, so they are fetched once.
        UpdateLatestMessages();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Chat.Instance?.NewChatMessage -= Hear;
    }

    void Hear(object? sender, EventArgs e)
    {
        if (!latestChatMessagesShown) return;

        // The chat also raises the event when it is cleared, and an empty list must make no sound.
        if (Chat.Instance?.GetChatMessages().Count > 0) SoundManager.Instance?.PlayOnce(chatProperties.chatNotificationSound, 1);
        UpdateLatestMessages();
    }

    /// <summary>Shows as many of the latest lines as fit. Without any line, the button for hiding them is hidden.</summary>
    void UpdateLatestMessages()
    {
        showHideChatButton.Object.ActiveSelf = latestMessages.Object.ActiveSelf = Chat.Instance?.GetChatMessages().Any() == true;
        string text = "";
        foreach (var message in (Chat.Instance?.GetChatMessages() ?? []).Reverse())
        {
            // Goes from the newest line back and puts each older one above. The label is set on
            // every pass because the count is read back from it: two line breaks make three lines
            // and end the loop. The message that reaches the limit stays whole.
            text = chatProperties.CreateFormattedMessage(message) + (text == "" ? "" : "\n" + text);
            latestMessages.text = text;
            if (latestMessages.WrittenText is var written && !string.IsNullOrWhiteSpace(written)
                && written.Count(letter => letter == '\n') + 1 >= LATEST_MSG_MAX_LINES)
                return;
        }
        // Reached when the messages don't fill the limit. Without any message it empties the
        // label.
        latestMessages.text = text;
    }
}
