namespace PexloGames;

/// <summary>For developers: finishes what the story asks for at the moment.</summary>
public sealed class QuestCompleter(ProgressQuestController controller)
{
    public void MakeQuestsClaimable(QuestModel model)
    {
        foreach (var quest in model.GetCurrentUncompletedQuests()) model.CheckQuantityMet(quest, quest.requiredProgress);
    }

    /// <summary>Without a banner for each.</summary>
    public void CompleteCurrentQuests()
    {
        if (controller.QuestsModel is not { } model) return;

        var banner = Objects.First<QuestNotifier>();
        banner.Alive()?.SetDisableQuestNotification(true);
        MakeQuestsClaimable(model);
        banner.Alive()?.SetDisableQuestNotification(false);
    }
}
