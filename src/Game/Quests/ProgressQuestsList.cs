namespace PexloGames;

/// <summary>The whole story: one list of groups for each rank, from rank 1.</summary>
public sealed partial class ProgressQuestsList : DataAsset
{
    public LevelQuestList[] questListForEachLevel = [];
}
