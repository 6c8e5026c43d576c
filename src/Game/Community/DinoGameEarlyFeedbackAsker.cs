/*
 * Waits for a chain of events before asking: a quest completed at a high enough rank, then the end
 * of a conversation, then a moment with no popup or dialogue. Each handler removes its own
 * subscription as it passes control to the next stage, and the last one starts a coroutine that
 * calls ShowFeedbackDialogue of the base class.
 */
namespace PexloGames;

/// <summary>Asks when the player knows the story well enough to judge, after somebody has finished talking.</summary>
public sealed class DinoGameEarlyFeedbackAsker : EarlyFeedbackAsker
{
    const int rank = 3, questGroup = 5;
    const float secondsToQuestion = 1;

    public ProgressQuestController progressQuestController = null!;

    /// <summary>Every answer leads to a page of the makers.</summary>
    public override bool CanDisplayFeedbackDialog() => !feedbackGiven && MakersPages.AreOnline;

    protected override void OnStarted()
    {
        base.OnStarted();
        // FollowQuests dereferences QuestsModel, so while the model is missing the subscription
        // has to wait for OnInitialised.
        if (progressQuestController.QuestsModel is null) progressQuestController.OnInitialised += FollowQuests;
        else FollowQuests();
    }

    protected override void OnDestroyed()
    {
        // The chain may have stopped at any stage, so the handlers of all three are removed.
        progressQuestController.OnInitialised -= FollowQuests;
        progressQuestController.QuestsModel?.OnQuestCompleted -= OnQuestCompleted;
        DialogueManager.Instance?.OnConversationFinished -= OnConversationFinished;
    }

    /// <summary>
    /// The group counts only at exactly rank 3: rank 3 with group 4 fails, rank 3 with group 5
    /// passes, and so does rank 4 with group 0.
    /// </summary>
    static bool KnowsTheGame(int playersRank, int group) => playersRank > rank || playersRank == rank && group >= questGroup;

    void FollowQuests() => progressQuestController.QuestsModel!.OnQuestCompleted += OnQuestCompleted;

    void OnQuestCompleted(object? sender, QuestEventArgs args)
    {
        if (!KnowsTheGame(OversightModel.Instance.PlayerXpBank.PlayerLevel, progressQuestController.CurrentLevelQuestIndex)) return;

        progressQuestController.QuestsModel!.OnQuestCompleted -= OnQuestCompleted;
        DialogueManager.Instance?.OnConversationFinished += OnConversationFinished;
    }

    void OnConversationFinished(object? sender, ConversationArgs talk)
    {
        // One finished conversation uses up the chance, even if the dialog may not be displayed
        // then.
        DialogueManager.Instance?.OnConversationFinished -= OnConversationFinished;
        if (CanDisplayFeedbackDialog()) Start(AskInAQuietMoment());
    }

    /// <summary>Not over another question or the next talk.</summary>
    IEnumerator<Wait> AskInAQuietMoment()
    {
        // The wait comes before the check, so at least one second passes, and another for each
        // check that finds a popup or a running dialogue.
        do yield return Wait.Seconds(secondsToQuestion);
        while (MainSceneUIManager.Instance?.CurrentPopup is not null || DialogueManager.Instance?.IsRunning == true);
        ShowFeedbackDialogue();
    }
}
