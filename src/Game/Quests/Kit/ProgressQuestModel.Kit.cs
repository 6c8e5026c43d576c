namespace PexloGames;

public partial class ProgressQuestModel
{
    public QuestData GetQuestDataAtIndex(int index) => currentRankQuestList.LevelQuests[index];
}
