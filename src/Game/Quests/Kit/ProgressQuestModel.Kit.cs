namespace PexloGames;

public partial class ProgressQuestModel
{
    /// <summary>
    /// The limit itself still counts: with ignoreAfterIndex 3, group 3 runs and group 4 is over.
    /// </summary>
    private partial bool IsOver(QuestActivation activation) => activation.ignoreAfterCertainQuest && CurrentLevelQuestIndex > activation.ignoreAfterIndex;

    public QuestData GetQuestDataAtIndex(int index) => currentRankQuestList.LevelQuests[index];
}
