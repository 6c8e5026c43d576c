namespace PexloGames;

/// <summary>Lets people talk with the player: at once when the screen is free, otherwise one after the other.</summary>
[Order(Created = -20)]
public sealed class DialogueManager : Component
{
    const float secondsBetweenLooks = 1.25f, secondsBeforeNotice = 2;

    static readonly PerGame<DialogueManager?> instance = new(() => null);

    public DialogueUI dialogueUI = null!;
    public KeywordReplace keywordReplace = null!;

    /// <summary>Shows while somebody talks.</summary>
    public Button skipDialogueButton = null!;

    /// <summary>With what was said. Whoever asks for another conversation now gets it a moment later.</summary>
    public event EventHandler<ConversationArgs>? OnConversationFinished;

    /// <summary>Nobody waits to say anything more. Comes before the end of the last conversation is told.</summary>
    public Action? OnAllDialoguesDisplayed { get; set; }
    public Action<bool>? OnDialoguePopupShown { get; set; }

    public static DialogueManager? Instance => instance.Value.Alive();

    /// <summary>Somebody talks, or waits for his turn.</summary>
    public static bool IsAnybodyTalking => Instance is { IsRunning: true } or { HasConversationsInQueue: true };

    public bool IsRunning { get; private set; }

    /// <summary>What is being said, or was said last.</summary>
    public Conversation? currentConvo { get; private set; }
    public List<Conversation> convoQueue { get; } = [];
    public Routine? queueCoroutine { get; private set; }
    public bool HasConversationsInQueue => convoQueue.Count > 0;

    /// <summary>It is being said, or waits for its turn.</summary>
    public bool IsAboutToHear(Conversation conv) => convoQueue.Contains(conv) || IsRunning && currentConvo == conv;

    /// <summary>Now, or when the screen is free. The player may tap through the lines if he can skip.</summary>
    public void PlayOrQueueConversation(Conversation conv, bool canSkip)
    {
        PlayerSpawner.instance?.localPlayerJoyPawn?.StopMoving();
        if (IsScreenFree && !HasConversationsInQueue) PlayConversation(conv, canSkip);
        else if (!IsRunning || conv != currentConvo)
        {
            convoQueue.Add(conv);
            KeepPlayingQueue();
            After(Wait.RealSeconds(secondsBeforeNotice), () => TellOfWaiting(conv));
        }
    }

    /// <summary>A page that closes by itself needs no reminder.</summary>
    void TellOfWaiting(Conversation conv)
    {
        if (convoQueue.Contains(conv) && MainSceneUIManager.Instance is { CurrentView: MenuView } or { CurrentViewName: ViewNames.Main })
            UIFramework.Instance?.ShowInfo("Somebody is waiting to talk to you");
    }

    /// <summary>The player leaves in the middle, or something covers it. He hears all of it when the screen is free again.</summary>
    public void Postpone()
    {
        if (!IsRunning) return;

        dialogueUI.ConversationFinished -= FinishConversation;
        dialogueUI.BreakOff();
        Close();
        convoQueue.Insert(0, currentConvo!);
        After(Wait.Seconds(secondsBetweenLooks), KeepPlayingQueue); // what sends the talk away may only come now
    }

    /// <summary>It is not held after all, unless somebody asks for it anew.</summary>
    public void Withdraw(Conversation conv)
    {
        if (currentConvo == conv) Postpone();
        convoQueue.Remove(conv);
    }

    /// <summary>Ends the talk, which counts as finished.</summary>
    [ByName] public void StopConversationInstant() => dialogueUI.StopDialogueInstant();

    [ByName]
    public void ChangeTypewriterVariables(int charsPerSecond, float fadeInTime, float delayOnPeriod, float delayOnNewLine, bool isLeftSideTypewriter)
    {
        var writer = (isLeftSideTypewriter ? dialogueUI.leftDialogue : dialogueUI.rightDialogue).typewriter;
        (writer.charactersPerSecond, writer.fadeInTime, writer.delayOnPeriod, writer.delayOnNewLine) = (charsPerSecond, fadeInTime, delayOnPeriod, delayOnNewLine);
    }

    protected override void OnCreated()
    {
        if (!instance.Claim(this)) Objects.Destroy(this);
    }

    protected override void OnEnabled() => dialogueUI.ConversationFinished += TellIfAllIsSaid;

    protected override void OnDisabled() => dialogueUI.ConversationFinished -= TellIfAllIsSaid;

    bool IsAnotherOnScreen => MainSceneUIManager.Instance is { HasPopupWindowWaiting: true } || dialogueUI.IsDisplaying;

    /// <summary>People talk beside the player, who must be in the world: not before the camera has come back, nor into the blow that wins a fight.</summary>
    bool IsScreenFree => !IsAnotherOnScreen && StoryPlay.GoesOn && (MainSceneUIManager.Instance is null || MainSceneUIManager.IsPlayerInWorld)
        && GameCamera.Instance?.Brain is not { IsBlending: true } && Game.LocalDinoBattleEntity is not { IsProcessingAbility: true };

    void KeepPlayingQueue()
    {
        if (queueCoroutine is null or { HasEnded: true }) queueCoroutine = Start(PlayQueue());
    }

    IEnumerator<Wait> PlayQueue()
    {
        while (HasConversationsInQueue)
        {
            if (IsScreenFree)
            {
                var next = convoQueue[0];
                convoQueue.RemoveAt(0);
                PlayConversation(next, canSkip: true);
            }
            yield return Wait.Seconds(secondsBetweenLooks);
        }
        queueCoroutine = null;
    }

    void PlayConversation(Conversation conv, bool canSkip)
    {
        (currentConvo, IsRunning) = (conv, true);
        skipDialogueButton.Object.ActiveSelf = true;
        UIFramework.Instance?.StartHide();
        dialogueUI.Show();
        OnDialoguePopupShown?.Invoke(true);
        UIFramework.Instance?.EndHide();

        if (conv.AudioClip is { } spoken) SoundManager.Instance?.PlayOnce(spoken, 1);
        dialogueUI.StartConversation(conv, canSkip);
        dialogueUI.ConversationFinished += FinishConversation;
    }

    void TellIfAllIsSaid(object? sender, EventArgs args)
    {
        if (!HasConversationsInQueue) OnAllDialoguesDisplayed?.Invoke();
    }

    void FinishConversation(object? sender, EventArgs args)
    {
        dialogueUI.ConversationFinished -= FinishConversation;
        dialogueUI.StopConversation();
        try
        {
            OnConversationFinished?.Invoke(this, new(currentConvo!));
        }
        finally // the next conversation must be able to begin, whatever a listener did
        {
            Close();
        }
    }

    void Close()
    {
        skipDialogueButton.Object.ActiveSelf = false;
        UIFramework.Instance?.StartHide();
        dialogueUI.Hide();
        OnDialoguePopupShown?.Invoke(false);
        UIFramework.Instance?.EndHide();
        IsRunning = false;
    }
}
