namespace PexloGames;

/// <summary>The whole story: one list of groups for each rank, from rank 1.</summary>
public sealed class ProgressQuestsList : DataAsset
{
    public LevelQuestList[] questListForEachLevel = [];

    public IReadOnlyList<LevelQuestList> QuestListForEachLevel => questListForEachLevel;
}
