/*
 * Exposes the quest lists per level through a read-only interface.
 */
namespace PexloGames;

public partial class ProgressQuestsList
{
    public IReadOnlyList<LevelQuestList> QuestListForEachLevel => questListForEachLevel;
}
