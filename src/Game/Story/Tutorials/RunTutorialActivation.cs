namespace PexloGames;

/// <summary>Starts a tutorial as soon as no conversation is running or about to begin.</summary>
public sealed partial class RunTutorialActivation : QuestActivation
{
    const float secondsOfQuiet = 3;

    public TutorialScriptable tutorialToRun = null!;

    Routine? listening;

    /// <summary>Checked after waiting, because the end of a conversation may stop this activation before it is notified itself.</summary>
    bool isWaiting;

    public override void StopActivation()
    {
        isWaiting = false;
        TutorialManager.Instance?.Stop(listening);
        Unhear(DialogueManager.Instance?.OnConversationFinished, RunTutorialWhenConvoFinished);
        TalkFirst(on: false);
    }

    protected override void ActivateImpl()
    {
        isWaiting = true;
        Hear(DialogueManager.Instance?.OnConversationFinished, RunTutorialWhenConvoFinished);
        // After so much quiet it is certain that no conversation follows. A returning player may have heard it before.
        listening = TutorialManager.Instance?.SayInTurn(Importance.Lesson, static () => IsQuiet, Run, quietFor: static () => secondsOfQuiet);
        TalkFirst(on: true);
    }

    partial void TalkFirst(bool on);

    /// <summary>The card of a new rank, which follows such a talk, would cover the lesson. It begins after it then.</summary>
    void RunTutorialWhenConvoFinished(object? sender, ConversationArgs talk)
    {
        if (!RankUpManager.HasNews) Run();
    }

    void Run()
    {
        if (!isWaiting) return;

        StopActivation();
        TutorialManager.Instance?.RunTutorial(tutorialToRun, 0);
    }

    /// <summary>A tutorial may also begin on a menu page.</summary>
    static bool IsQuiet => NetworkRoomInfo.IsStoryRoom && Game.LocalRider is not null && !SceneLoader.loadingScene && !DialogueManager.IsAnybodyTalking
                           && MainSceneUIManager.Instance is { CurrentPopup: null, CurrentView: not null }
                           && !PlayerScreen.IsShowingView(ViewNames.Cutscene, ViewNames.Capture);
}
