using PexloGames.Abilities;

namespace PexloGames;

/// <summary>Starts conversations with the player. If the screen is not free, they wait in a queue.</summary>
[Order(Created = -20)]
public sealed partial class DialogueManager : Component
{
    const float secondsBetweenLooks = 1.25f, secondsBeforeNotice = 2;

    static readonly PerGame<DialogueManager?> instance = new(() => null);

    public DialogueUI dialogueUI = null!;
    public KeywordReplace keywordReplace = null!;

    /// <summary>Shown during a conversation.</summary>
    public Button skipDialogueButton = null!;

    /// <summary>What is only said as long as it is true.</summary>
    readonly Dictionary<Conversation, Func<bool>> conditions = [];

    /// <summary>Raised with the conversation that ended. A listener may request another one, which starts a moment later.</summary>
    public Signal<object?, ConversationArgs> OnConversationFinished { get; } = new();

    /// <summary>Called when the queue is empty. It comes before <see cref="OnConversationFinished"/> for the last conversation.</summary>
    public Action? OnAllDialoguesDisplayed { get; set; }
    public Action<bool>? OnDialoguePopupShown { get; set; }

    public static DialogueManager? Instance => instance.Value.Alive();

    /// <summary>True if a conversation is running or waiting.</summary>
    public static bool IsAnybodyTalking => Instance is { IsRunning: true } or { HasConversationsInQueue: true };

    public bool IsRunning { get; private set; }

    /// <summary>True if somebody talks, and nothing covers him.</summary>
    public bool IsOnTop => IsRunning && MainSceneUIManager.Instance?.CurrentPopup == dialogueUI;

    /// <summary>The running conversation, or the last one.</summary>
    public Conversation? currentConvo { get; private set; }
    public List<Conversation> convoQueue { get; } = [];
    public Routine? queueCoroutine { get; private set; }
    public bool HasConversationsInQueue => convoQueue.Count > 0;

    /// <summary>Translates words of the story. The player and his dinosaur have the names that he gave them.</summary>
    public static string Say(string term) => Instance?.keywordReplace.CheckIfReplaceable(Terms.Say(term)) ?? Terms.Say(term);

    /// <summary>True if this conversation is running or waiting.</summary>
    public bool IsAboutToHear(Conversation conv) => convoQueue.Contains(conv) || IsRunning && currentConvo == conv;

    /// <summary>
    /// Starts a conversation, or puts it into the queue if the screen is not free. With canSkip the player can click through the lines. If
    /// isStillTrue returns false when its turn comes, it is never held.
    /// </summary>
    public void PlayOrQueueConversation(Conversation conv, bool canSkip, Func<bool>? isStillTrue = null)
    {
        conditions.Remove(conv);
        if (isStillTrue is not null) conditions[conv] = isStillTrue;
        PlayerSpawner.instance?.localPlayerJoyPawn?.StopMoving();
        if (CanAnybodySpeak && !HasConversationsInQueue) PlayConversation(conv, canSkip);
        else if (!IsRunning || conv != currentConvo)
        {
            convoQueue.Add(conv);
            KeepPlayingQueue();
            After(Wait.RealSeconds(secondsBeforeNotice), () => TellOfWaiting(conv));
        }
    }

    /// <summary>Tells the player that somebody wants to talk while a menu page is open. Other pages close by themselves.</summary>
    void TellOfWaiting(Conversation conv)
    {
        if (KeepsHimWaiting()) Tell.News("Somebody is waiting to talk to you. Press {Leave} to go back", KeepsHimWaiting);

        bool KeepsHimWaiting() => convoQueue.Contains(conv) && (PlayerScreen.IsPageOpen || PlayerScreen.IsShowingView(ViewNames.Main));
    }

    /// <summary>Interrupts the running conversation, unless all is said. It starts again from its beginning when the screen is free.</summary>
    public void Postpone()
    {
        if (!IsRunning || dialogueUI.currentConversationCoroutine is null) return;

        Unhear(dialogueUI.ConversationFinished, FinishConversation);
        dialogueUI.BreakOff();
        Close();
        convoQueue.Insert(0, currentConvo!);
        After(Wait.Seconds(secondsBetweenLooks), KeepPlayingQueue); // whatever interrupted the conversation may cover the screen only a moment later
    }

    /// <summary>Removes a conversation from the queue, and interrupts it if it is running.</summary>
    public void Withdraw(Conversation conv)
    {
        if (currentConvo == conv) Postpone();
        convoQueue.Remove(conv);
    }

    /// <summary>Ends the conversation, which counts as finished.</summary>
    [ByName] public void StopConversationInstant() => dialogueUI.StopDialogueInstant();

    protected override void OnCreated()
    {
        if (instance.Claim(this)) Attention.GiveWayTo(this, Importance.Talk, () => HasConversationsInQueue && IsScreenFree);
        else Objects.Destroy(this);
    }

    protected override void OnEnabled() => HearWhileOn(dialogueUI.ConversationFinished, TellIfAllIsSaid);

    bool IsAnotherOnScreen => MainSceneUIManager.Instance is { HasPopupWindowWaiting: true } || dialogueUI.IsDisplaying;

    /// <summary>True if the player is up, in the world, sees it through his own camera, is not fighting, and nothing else is open.</summary>
    public bool IsScreenFree => !IsAnotherOnScreen && StoryPlay.GoesOn && (MainSceneUIManager.Instance is null || PlayerScreen.IsPlayerInWorld)
        && !PlayerScreen.IsFilmJustOver && GameCamera.Instance?.Brain is not { IsBlending: true } && !IsStriking && !IsFightNear
        && GameManager.Instance is not { IsPlayerBeaten: true };

    /// <summary>What the player has just achieved is celebrated before somebody asks for more.</summary>
    bool CanAnybodySpeak => IsScreenFree && Attention.IsTurnOf(Importance.Talk);

    /// <summary>A spell that has won its fight may run on for many seconds, and keeps nobody waiting.</summary>
    static bool IsStriking => Game.LocalDinoBattleEntity is { IsProcessingAbility: true } and not { InCombat: false, CurrentSpell.RunsOn: true };

    /// <summary>Nobody listens while something bites him, or falls before his eyes.</summary>
    static bool IsFightNear => Game.LocalRider is { IsAttacked: true } || GameCamera.Instance is { ShowsFight: true };

    void KeepPlayingQueue()
    {
        if (queueCoroutine is null or { HasEnded: true }) queueCoroutine = Start(PlayQueue());
    }

    IEnumerator<Wait> PlayQueue()
    {
        while (HasConversationsInQueue)
        {
            convoQueue.RemoveAll(conv => conditions.TryGetValue(conv, out var isStillTrue) && !isStillTrue());
            if (HasConversationsInQueue && CanAnybodySpeak)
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
        currentConvo = conv;
        IsRunning = true;
        skipDialogueButton.Object.ActiveSelf = true;
        UIFramework.Instance?.StartHide();
        dialogueUI.Show();
        OnDialoguePopupShown?.Invoke(true);
        UIFramework.Instance?.EndHide();

        if (conv.AudioClip is { } spoken) SoundManager.Instance?.PlayOnce(spoken, 1);
        dialogueUI.StartConversation(conv, canSkip);
        Hear(dialogueUI.ConversationFinished, FinishConversation);
    }

    void TellIfAllIsSaid(object? sender, EventArgs args)
    {
        if (!HasConversationsInQueue) OnAllDialoguesDisplayed?.Invoke();
    }

    void FinishConversation(object? sender, EventArgs args)
    {
        Unhear(dialogueUI.ConversationFinished, FinishConversation);
        dialogueUI.StopConversation();
        try
        {
            OnConversationFinished.Raise(this, new(currentConvo!));
        }
        finally // always, or an error in a listener would block all further conversations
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
