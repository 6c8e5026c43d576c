namespace PexloGames;

/// <summary>The whole story: one list for each rank, from rank 1 on.</summary>
public sealed class ProgressQuestsList : DataAsset
{
    public LevelQuestList[] questListForEachLevel = [];

    public IReadOnlyList<LevelQuestList> QuestListForEachLevel => questListForEachLevel;
}
