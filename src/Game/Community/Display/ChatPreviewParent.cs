/*
 * Shows chat lines for 30 seconds each and lets the player hide them or bring them back. A new
 * message, the opening of the view, the switch and the expiry of a line all lead to
 * UpdateLatestMessages, which filters the messages by time and fills the label. It also sets
 * oldestIsReadAt, by which Tick knows when the next rebuild is due.
 */
namespace PexloGames;

/// <summary>The latest lines of the chat on the play screen, with buttons to open the chat and to turn it off.</summary>
public sealed partial class ChatPreviewParent : UIParent
{
    const int LATEST_MSG_MAX_LINES = 3;
    const double secondsToRead = 30;

    static readonly PerGame<ChatPreviewParent?> instance = new(() => null);

    public Label latestMessages = null!;

    /// <summary>The part that the player can hide.</summary>
    public SceneObject chatShownParent = null!;
    public Button showHideChatButton = null!;
    public ChatProperties chatProperties = null!;
    public SceneObject chatOpenButton = null!, hideButton = null!;

    ChatUI? chatPopup;
    LabelSwitcher? caption;

    /// <summary>Lines that the player has asked to see again are as good as new.</summary>
    double shownAgainAt = double.NegativeInfinity;
    /// <summary>
    /// When the first of the lines still shown expires. Infinity means that there are none, which
    /// keeps Tick from rebuilding.
    /// </summary>
    double oldestIsReadAt = double.PositiveInfinity;
    bool latestChatMessagesShown = true;

    public static ChatPreviewParent? Instance => instance.Value.Alive();

    static bool canShowChat => PlayerAge.IsOver13;

    [ByName] public void ShowChatPopup() => chatPopup.Alive()?.Show();

    [ByName]
    public void SwitchShowHideChatElements()
    {
        latestChatMessagesShown = !latestChatMessagesShown;
        // The check is added on the first switch if the object has none, and is reused after that.
        var check = chatShownParent.Get<ShowUICheck>() ?? chatShownParent.Add<ShowUICheck>();
        check.keepDisabled = !latestChatMessagesShown;
        if (latestChatMessagesShown)
        {
            chatShownParent.ActiveSelf = true;
            // Has to be set before the update, which would otherwise drop expired lines. A line
            // written at second 10 and brought back at second 100 stays until 130.
            shownAgainAt = Time.RealSinceStart;
            UpdateLatestMessages();
            // Players who may not chat get the lines back, but the button that opens the chat is
            // left out of the move.
            UIFramework.Instance?.MoveInChildren(Object, ignoreChildren: canShowChat ? [hideButton] : [hideButton, chatOpenButton]);
        }
        else UIFramework.Instance?.MoveOutChildren(Object, [hideButton]);
        caption.Alive()?.SwitchLabel();
        SoundManager.Instance?.PlayForwardButton();
    }

    public override void ShowChildren()
    {
        UpdateLatestMessages();
        UIFramework.Instance?.MoveInChildren(Object, ignoreChildren: canShowChat ? null : [chatOpenButton]);
    }

    protected override void OnCreated()
    {
        instance.Claim(this);
        caption = showHideChatButton.Object.GetBelow<LabelSwitcher>(alsoInactive: true);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        chatPopup = Objects.First<ChatUI>();
        Hear(Chat.Instance?.NewChatMessage, Hear);
        UpdateLatestMessages();
    }

    protected override void Tick()
    {
        // Rebuilds only when a line expires, not on every tick. The rebuild then moves
        // oldestIsReadAt on to the next line.
        if (Time.RealSinceStart >= oldestIsReadAt) UpdateLatestMessages();
    }

    void Hear(object? sender, EventArgs e)
    {
        // The signal can come while the chat is empty, and then there is nothing to announce with
        // a sound.
        if (latestChatMessagesShown && Chat.Instance?.GetChatMessages().Count > 0) SoundManager.Instance?.PlayOnce(chatProperties.chatNotificationSound, 1);
        UpdateLatestMessages();
    }

    double ReadAt(Chat.Message message) => Math.Max(message.WrittenAt, shownAgainAt) + secondsToRead;

    /// <summary>Shows as many of the latest lines as fit, for as long as it takes to read them. The button that brings hidden lines back always stays.</summary>
    void UpdateLatestMessages()
    {
        // A line is dropped at the very moment that ReadAt gives, which matches the comparison in
        // Tick, so a due rebuild does remove it.
        Chat.Message[] latest = [.. (Chat.Instance?.GetChatMessages() ?? []).Where(message => Time.RealSinceStart < ReadAt(message))];
        showHideChatButton.Object.ActiveSelf = latest.Length > 0 || !latestChatMessagesShown;
        latestMessages.Object.ActiveSelf = latest.Length > 0;
        // Relies on the messages being in order of time, with the oldest first.
        oldestIsReadAt = latest.Length > 0 ? ReadAt(latest[0]) : double.PositiveInfinity;
        string text = "";
        // Goes from the newest line to older ones and puts each in front, so the label still reads
        // from old to new.
        foreach (var message in latest.Reverse())
        {
            text = chatProperties.CreateFormattedMessage(message) + (text == "" ? "" : "\n" + text);
            latestMessages.text = text;
            string written = latestMessages.WrittenText;
            // Counts the lines as the label has written them, since one message can take several.
            // Two line breaks make three lines and end the loop, and the message that reached the
            // limit stays.
            if (!string.IsNullOrWhiteSpace(written) && written.Count(letter => letter == '\n') + 1 >= LATEST_MSG_MAX_LINES) return;
        }
        // Reached when the lines stay below the limit, and with no lines at all, when it empties
        // the label.
        latestMessages.text = text;
    }
}
