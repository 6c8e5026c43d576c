namespace PexloGames;

/// <summary>Completes objectives without playing them, for testing what comes after.</summary>
public sealed class QuestCompleter : Component
{
    public ProgressQuestController questController = null!;

    /// <summary>Completes all open objectives of the current group. No banner announces the next group.</summary>
    public void CompleteCurrentQuests()
    {
        if (questController.QuestsModel is not { } model) return;

        var banner = Objects.First<QuestNotifier>();
        banner?.SetDisableQuestNotification(true);
        MakeQuestsClaimable(model);
        banner?.SetDisableQuestNotification(false);
    }

    public void MakeQuestsClaimable(QuestModel model)
    {
        foreach (var quest in model.GetCurrentUncompletedQuests()) CompleteQuest(model, quest);
    }

    static void CompleteQuest(QuestModel model, QuestObjective quest) => model.CheckQuantityMet(quest, quest.requiredProgress);
}
