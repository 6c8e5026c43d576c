namespace PexloGames;

/// <summary>Asks for feedback when the player knows the story well enough, and only while nothing else is happening.</summary>
public sealed class DinoGameEarlyFeedbackAsker : EarlyFeedbackAsker
{
    const int rank = 3, questGroup = 5;
    const float secondsToQuestion = 3;

    public ProgressQuestController progressQuestController = null!;

    /// <summary>Every answer leads to a page on the web, so those have to exist.</summary>
    public override bool CanDisplayFeedbackDialog() => !feedbackGiven && MakersPages.AreOnline;

    protected override void OnStarted()
    {
        base.OnStarted();
        if (progressQuestController.QuestsModel is null) Hear(progressQuestController.OnInitialised, FollowQuests);
        else FollowQuests();
    }

    static bool KnowsTheGame(int playersRank, int group) => playersRank > rank || playersRank == rank && group >= questGroup;

    void FollowQuests() => Hear(progressQuestController.QuestsModel!.OnQuestCompleted, OnQuestCompleted);

    void OnQuestCompleted(object? sender, QuestEventArgs args)
    {
        if (!KnowsTheGame(OversightModel.Instance.PlayerXpBank.PlayerLevel, progressQuestController.CurrentLevelQuestIndex)) return;

        Unhear(progressQuestController.QuestsModel!.OnQuestCompleted, OnQuestCompleted);
        Hear(DialogueManager.Instance?.OnConversationFinished, OnConversationFinished);
    }

    void OnConversationFinished(object? sender, ConversationArgs talk)
    {
        Unhear(DialogueManager.Instance?.OnConversationFinished, OnConversationFinished);
        if (CanDisplayFeedbackDialog()) this.SayInTurn(Importance.Question, static () => IsQuiet, ShowFeedbackDialogue, quietFor: static () => secondsToQuestion);
    }

    /// <summary>True if the player stands in the base, and no conversation, page or fight is open.</summary>
    static bool IsQuiet => Game.IsPlayerAtHome && StoryPlay.GoesOn && PlayerScreen.IsPlayerFree
        && OversightModel.Instance.StoryQuestController.QuestsModel?.PresentQuest is not { NeedsAttention: true }
        && Game.LocalRider is { IsAttacked: false, CurrentBattleEntity.IsDead: false, joyPawn.IsMoving: false };
}
