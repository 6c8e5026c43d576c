namespace PexloGames;

/// <summary>
/// Shows a conversation line by line, with the player on the left and everybody else on the right. A click completes the current line,
/// and the next click continues. Use <see cref="DialogueManager"/> to start and end conversations.
/// </summary>
public sealed partial class DialogueUI : PopupWindow
{
    /// <summary>Seconds before the first click counts, because the player may still be clicking in the world.</summary>
    public const float InitialDelay = 1;
    const float secondsToLeave = 0.5f;

    /// <summary>So long a key waits for its button, which comes back after the last words.</summary>
    const float secondsUntilBack = 1.5f;

    public DialogueDisplayer leftDialogue = null!, rightDialogue = null!;
    public SceneObject skipDialogButton = null!;

    /// <summary>The speaker that stands for the player in all conversations.</summary>
    public Character playerCharacter = null!;
    public string portraitSpriteNameMale = "Portrait_Protagonist", portraitSpriteNameFemale = "Portrait_Protagonist_F";

    /// <summary>Objects that are only active while the popup shows.</summary>
    public SceneObject[] disableOnHide = [];

    /// <summary>For keys: the one for the next line is also the one for blows.</summary>
    readonly Deliberate goOn = new(pause: InitialDelay, atMost: 2.5);

    Character? previousSpeaker;
    DialogueLine? present;

    public Signal<object?, EventArgs> ConversationFinished { get; } = new();

    public bool IsDisplaying { get; private set; }
    public DialogueDisplayer? currentDialogueDisplay { get => field.Alive(); private set; }
    public Routine? currentConversationCoroutine { get; private set; }

    public override bool HideMenuWhenShowing => true;

    public bool IsPlayerSpeaking => onLeftSide;

    /// <summary>True for the line after which the player is on his own.</summary>
    public bool IsLastLine { get; private set; }

    /// <summary>True as soon as the player has had the time to notice that somebody speaks.</summary>
    public bool IsHeard => IsDisplaying && goOn.Age >= InitialDelay;

    /// <summary>True if the present line tells the player to use this key.</summary>
    public bool Names(string deed) => present?.Text.Contains($"{{{deed}}}") == true;

    bool onLeftSide => currentDialogueDisplay == leftDialogue;

    public void StartConversation(Conversation convo, bool canSkip)
    {
        IsDisplaying = true;
        leftDialogue.OnStartConversation();
        rightDialogue.OnStartConversation();
        playerCharacter.SetAvatar(PlayersGender == Genders.Male ? portraitSpriteNameMale : portraitSpriteNameFemale);
        currentConversationCoroutine = Start(Talk(convo, canSkip));
        After(Wait.NextFrame, () =>
        {
            if (Showing) TogglePlayerInput(false);
        });
    }

    public void StopConversation()
    {
        leftDialogue.Clear();
        rightDialogue.Clear();
        TogglePlayerInput(true);
        Hide();
    }

    /// <summary>Ends the conversation. Its remaining lines count as said.</summary>
    public void StopDialogueInstant()
    {
        if (!IsDisplaying) return;

        StopAll();
        currentConversationCoroutine = null;
        UIFramework.Instance?.StartHide();
        HideChildren();
        UIFramework.Instance?.EndHide();
        After(Wait.RealSeconds(secondsToLeave), Finish);
    }

    /// <summary>Ends the display without finishing the conversation.</summary>
    public void BreakOff()
    {
        StopAll();
        currentConversationCoroutine = null;
        StopConversation();
        IsDisplaying = false;
    }

    /// <summary>Shows the popup again after another one has covered it, unless the conversation has ended.</summary>
    public override void Show()
    {
        if (DialogueManager.Instance is { IsRunning: true }) base.Show();
    }

    /// <summary>If something else closes the popup during a conversation, the player cannot finish it, so it is postponed.</summary>
    public override void Hide()
    {
        if (!Showing) return;

        if (currentConversationCoroutine is not null)
        {
            DialogueManager.Instance?.Postpone();
            return;
        }
        BobTheGarbo.CollectGarbage();
        base.Hide();
    }

    protected override void ShowChildren(IReadOnlyList<SceneObject>? ignoreTransforms)
    {
        foreach (var thing in disableOnHide) thing.ActiveSelf = true;
        if (currentDialogueDisplay is not { } side) return;

        UIFramework.Instance?.MoveInChildren(side.Object);
        UIFramework.Instance?.MoveIn(skipDialogButton);
    }

    protected override void HideChildren()
    {
        foreach (var thing in disableOnHide) thing.ActiveSelf = false;
        TogglePlayerInput(true);
        if (currentDialogueDisplay is not { } side) return;

        UIFramework.Instance?.MoveOutChildren(side.Object);
        UIFramework.Instance?.MoveOut(skipDialogButton);
    }

    static void TogglePlayerInput(bool on) => GameManager.Instance?.joypawnInputController.Alive()?.ToggleInput(on);

    static Genders PlayersGender
    {
        get
        {
            GameManager.Instance?.LoadAppearance();
            return Game.LocalRider?.Object.GetAbove<PlayerManager>()?.appearance.Alive()?.CurrentCharacterAppearanceData.gender ?? Genders.Male;
        }
    }

    IEnumerator<Wait> Talk(Conversation convo, bool canSkip)
    {
        leftDialogue.TogglePanel(false);
        rightDialogue.TogglePanel(false);
        goOn.Begin();
        previousSpeaker = null;
        currentDialogueDisplay = convo.Lines is [var first, ..] ? SideOf(first.Speaker) : rightDialogue;
        yield return Wait.RealSeconds(UIFramework.standardMoveInDelay); // what the player has just read there leaves first

        foreach (var line in convo.Lines)
        {
            if (line.Speaker != previousSpeaker)
            {
                previousSpeaker = line.Speaker;
                if (SideOf(line.Speaker) != currentDialogueDisplay)
                {
                    currentDialogueDisplay.TogglePanel(false);
                    currentDialogueDisplay = SideOf(line.Speaker);
                    currentDialogueDisplay.TogglePanel(true, isContinued: true);
                    yield return Wait.NextFrame;
                }
            }
            present = line;
            IsLastLine = line == convo.Lines[^1];
            currentDialogueDisplay.TogglePanel(true);
            currentDialogueDisplay.DisplayDialogue(line, playerCharacter);
            do yield return Wait.NextFrame; // the tap that ended the last line does not complete this one
            while (!IsLineDone(currentDialogueDisplay, line, canSkip));
        }
        leftDialogue.TogglePanel(false);
        rightDialogue.TogglePanel(false);
        currentConversationCoroutine = null; // he has heard it all, even if something covers the popup now
        yield return Wait.RealSeconds(secondsToLeave);
        Finish();
    }

    DialogueDisplayer SideOf(Character speaker) => speaker == playerCharacter ? leftDialogue : rightDialogue;

    /// <summary>Called every frame until the line is finished.</summary>
    bool IsLineDone(DialogueDisplayer side, DialogueLine line, bool canSkip)
    {
        (onLeftSide ? rightDialogue : leftDialogue).TogglePanel(false);
        string? deed = KeyBindings.Deeds.FirstOrDefault(deed => KeyBindings.WentDown(deed) && Names(deed));
        bool isTapped = Showing && canSkip && HasTapped(deed is not null || KeyBindings.WentDown("Continue")), isOld = GoesOnByItself(side);

        if (!side.DisplayFinished)
        {
            if (!isTapped) return false;
            side.SkipToEnd();
            SoundManager.Instance?.PlayForwardButton();
            return false;
        }
        if (isTapped)
        {
            side.Clear();
            if (deed is not null && IsLastLine) Presses.Keep(deed, secondsUntilBack); // he does what he has just been told
        }
        else if (!isOld) return false;

        SoundManager.Instance?.PlayForwardButton();
        return true;
    }

    private partial bool GoesOnByItself(DialogueDisplayer side);

    /// <summary>True for a click anywhere and for a key that is meant.</summary>
    bool HasTapped(bool withKey) => withKey ? goOn.Takes() : goOn.Age >= InitialDelay && Input.Touches is [{ Phase: TouchPhase.Began }, ..];

    void Finish()
    {
        currentConversationCoroutine = null;
        ConversationFinished.Raise(this, EventArgs.Empty);
        IsDisplaying = false;
    }
}
