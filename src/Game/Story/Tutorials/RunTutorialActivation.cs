namespace PexloGames;

/// <summary>Begins a tutorial as soon as everybody has finished talking, or when it turns out that nobody has anything to say.</summary>
public sealed class RunTutorialActivation : QuestActivation
{
    const float quietEnough = 3;

    public TutorialScriptable tutorialToRun = null!;

    /// <summary>The people of the quest talk first, unless they have done so since the game started.</summary>
    public bool triggerConversation;

    Routine? listening;

    /// <summary>The end of a conversation may stop it before it is told that end itself.</summary>
    bool isWaiting;

    QuestDialogueHandler? questDialogueHandler { get => field.Alive(); set; }

    public override void StopActivation()
    {
        isWaiting = false;
        TutorialManager.Instance?.Stop(listening);
        DialogueManager.Instance?.OnConversationFinished -= RunTutorialWhenConvoFinished;
        EnvironmentSceneChanger.NewSceneLoaded -= PlayQuestDialogue;
    }

    protected override void ActivateImpl()
    {
        isWaiting = true;
        DialogueManager.Instance?.OnConversationFinished += RunTutorialWhenConvoFinished;
        listening = TutorialManager.Instance?.Start(WaitForQuiet());
        if (!triggerConversation) return;

        questDialogueHandler = Objects.First<QuestDialogueHandler>();
        if (questDialogueHandler is { HasPlayedDialogueThisSession: false }) EnvironmentSceneChanger.NewSceneLoaded += PlayQuestDialogue;
    }

    protected override void OnUnloaded() => StopActivation();

    void PlayQuestDialogue(SceneReference scene)
    {
        EnvironmentSceneChanger.NewSceneLoaded -= PlayQuestDialogue;
        questDialogueHandler?.PlayQuestDialogue();
    }

    void RunTutorialWhenConvoFinished(object? sender, ConversationArgs talk) => Run();

    void Run()
    {
        if (!isWaiting) return;

        StopActivation();
        TutorialManager.Instance?.RunTutorial(tutorialToRun, 0);
    }

    /// <summary>Who comes back into the middle of a quest has heard its people before.</summary>
    IEnumerator<Wait> WaitForQuiet()
    {
        for (float quiet = 0; quiet < quietEnough; quiet += Time.Delta)
        {
            if (!IsQuiet) quiet = 0;
            yield return Wait.NextFrame;
        }
        Run();
    }

    /// <summary>It may begin on a page of the menu, too.</summary>
    static bool IsQuiet => NetworkRoomInfo.IsStoryRoom && Game.LocalRider is not null && !SceneLoader.loadingScene && !DialogueManager.IsAnybodyTalking
                           && MainSceneUIManager.Instance is { CurrentPopup: null, CurrentViewName: not (null or ViewNames.Cutscene or ViewNames.Capture) };
}
